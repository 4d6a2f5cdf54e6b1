#!/usr/bin/env perl
# g++ 12 destroys a temporary twice when a co_await expression builds it from braces, by "a ? b : c", or as a lambda
# with captures:
#   co_await m_queue.run([=] { … });      frees memory that is still in use
# Name it first:
#   const auto read = [=] { … };
#   co_await m_queue.run(read);
use strict;
use warnings;
use File::Find;

my $faults = 0;

sub check {
    return unless /\.(cpp|h)$/;
    open my $file, '<', $_ or die "$File::Find::name: $!\n";
    my $text = do { local $/; <$file> };
    # Texts and comments may hold any sign; they are blanked out, line by line.
    $text =~ s{//[^\n]*|/\*.*?\*/|"(?:\\.|[^"\\\n])*"}{ my $blank = $&; $blank =~ s/[^\n]/ /g; $blank }gse;
    while ($text =~ /\bco_await\b/g) {
        my ($start, $depth) = (pos $text, 0);
        for my $position ($start .. length($text) - 1) {
            my $sign = substr $text, $position, 1;
            $depth++ if $sign eq '(';
            $depth-- if $sign eq ')';
            last if $depth < 0 || $sign eq ';';
            next unless $sign eq '{' || $sign eq '?';
            next if $sign eq '{' && substr($text, $start, $position - $start) =~ /\[\s*\]\s*(\([^()]*\))?\s*$/;
            my $line = 1 + (substr($text, 0, $start) =~ tr/\n//);
            print "$File::Find::name:$line: name the lambda or value before the co_await\n";
            $faults++;
            last;
        }
    }
}

find(\&check, @ARGV);
print "$faults faults\n";
exit($faults ? 1 : 0);
