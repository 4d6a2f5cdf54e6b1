#!/usr/bin/env perl
# Lists the texts of a .ts file that have no translation yet.
use strict;
use warnings;

my $text = do { local $/; <> };
my @missing = $text =~ m{<source>([^<]*)</source>(?:(?!</message>).)*?<translation type="unfinished"}gs;
print "without translation: $_\n" for @missing;
print scalar(@missing), " texts without a translation\n";
exit(@missing ? 1 : 0);
