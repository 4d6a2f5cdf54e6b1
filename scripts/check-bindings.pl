#!/usr/bin/env perl
# Qt 6.4 crashes when a C++ binding reads more than four properties and it depends on their values which ones:
#   m_canStart.setBinding([this] { return m_a && m_b && m_c && m_d && m_e; });
# Make two bindings of it. Functions that a binding calls are looked into where only one has that name.
use strict;
use warnings;
use File::Find;

my $most = 4;
my (%files, %members, %functions);

find(sub {
    return unless /\.(cpp|h)$/;
    open my $file, '<', $_ or die "$File::Find::name: $!\n";
    my $text = do { local $/; <$file> };
    # Texts and comments may hold any sign; they are blanked out, line by line.
    $text =~ s{//[^\n]*|/\*.*?\*/|"(?:\\.|[^"\\\n])*"}{ my $blank = $&; $blank =~ s/[^\n]/ /g; $blank }gse;
    $files{$File::Find::name} = $text;
    my $class = $File::Find::name =~ s/\.\w+$//r;
    $members{$class}{$1} = 1
        while $text =~ /(?:Q_OBJECT_(?:BINDABLE|COMPUTED)_PROPERTY\w*\s*\([^;]*?|\bQProperty<[^;]*>\s+)\bm_(\w+)/g;
}, @ARGV);

sub block_at {
    my ($text, $start) = @_;
    my $depth = 0;
    for my $position ($start .. length($text) - 1) {
        my $sign = substr $text, $position, 1;
        $depth++ if $sign eq '{';
        $depth-- if $sign eq '}';
        return substr $text, $start, $position - $start if $depth == 0;
    }
    return substr $text, $start;
}

# Each property with the object that has it, so that two stores' "isRunning" are two.
sub reads {
    my ($class, $body, $owner, $seen) = @_;
    my %found;
    while ($body =~ /((?:\w+(?:\([^()]*\))?(?:\.|->))*\w+\b(?:\s*\()?)/g) {
        my $path = $owner;
        # From left to right up to the first property: what follows belongs to its value.
        for my $part (split /\.|->/, $1) {
            my ($name, $is_call) = $part =~ /^(\w+)\s*(\()?/ or last;
            next if $name eq 'this';
            my $property = $name =~ /^bindable(\w+)$/ ? lcfirst $1
                : $name =~ /^m_(\w+)$/ && $members{$class}{$1} ? $1 : '';
            if ($property) {
                $found{"$path$property"} = 1;
                last;
            }
            my $function = $is_call && $functions{$name};
            if ($function && @$function == 1 && !$seen->{$name}) {
                $found{$_} = 1 for reads(@{ $function->[0] }, $path, { %$seen, $name => 1 });
                last;
            }
            $path .= "$name.";
        }
    }
    return keys %found;
}

for my $name (keys %files) {
    my ($text, $class) = ($files{$name}, $name =~ s/\.\w+$//r);
    push @{ $functions{$1} }, [ $class, block_at($text, $+[0] - 1) ]
        while $text =~ /\b(\w+)\([^()]*\)\s*(?:const\s*)?(?:override\s*)?\{/g;
}

my ($faults, $bindings) = (0, 0);
for my $name (sort keys %files) {
    my $text = $files{$name};
    while ($text =~ /\b(?:setBinding|addReason|makePropertyBinding)\s*\(\s*\[[^\]]*\][^{;]*\{/g) {
        my $start = $+[0] - 1;
        my $line = 1 + (substr($text, 0, $-[0]) =~ tr/\n//);
        my @read = sort(reads($name =~ s/\.\w+$//r, block_at($text, $start), '', {}));
        $bindings++;
        next if @read <= $most;
        print "$name:$line: reads ", scalar(@read), " properties: @read\n";
        $faults++;
    }
}

die "found no bindings at all\n" unless $bindings;
print "$bindings bindings, $faults faults\n";
exit($faults ? 1 : 0);
