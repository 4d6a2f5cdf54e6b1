#!/usr/bin/env perl
# Every class with bindable properties needs a BindingRoom, and every binding is made by Bindings: see
# src/base/bindingroom.h and src/base/bindings.h.
use strict;
use warnings;
use File::Find;

my ($classes, $faults) = (0, 0);

find(sub {
    return unless /\.(cpp|h)$/;
    open my $file, '<', $_ or die "$File::Find::name: $!\n";
    my $text = do { local $/; <$file> };
    while ($_ ne 'bindings.h' && $text =~ /\bsetBinding\b/g) {
        my $line = 1 + (substr($text, 0, $-[0]) =~ tr/\n//);
        print "$File::Find::name:$line: only Bindings::bind() makes room for what a binding reads\n";
        $faults++;
    }
    while ($text =~ /^class (\w+)[^;{]*\{(.*?)^\};/gms) {
        my ($class, $body) = ($1, $2);
        next unless $body =~ /Q_OBJECT_BINDABLE_PROPERTY/;
        $classes++;
        next if $body =~ /\bBindingRoom\b.*Q_OBJECT_BINDABLE_PROPERTY/s;
        print "$File::Find::name: $class has no BindingRoom before its properties\n";
        $faults++;
    }
}, @ARGV);

die "found no bindable properties at all\n" unless $classes;
print "$classes classes, $faults faults\n";
exit($faults ? 1 : 0);
