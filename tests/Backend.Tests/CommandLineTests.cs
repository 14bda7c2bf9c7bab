namespace BrindleCove.Backend.Tests;

public sealed class CommandLineTests
{
    [Theory]
    [InlineData("--help", "There is no option --help, only --Address, ")]
    [InlineData("--Leters open", "There is no option --Leters")]
    [InlineData("Letters open", "There is no option Letters")]
    [InlineData("--Player 1.brindlecove --Status banned", "There is no option --Status")]
    [InlineData("--Player 1.brindlecove", "--Player needs --State or --Role")]
    [InlineData("--Player 1.brindlecove --Text banned", "--Text can't stand beside --Player")]
    [InlineData("--Letters open --Address 127.0.0.1:5070", "--Address can't stand beside --Letters")]
    [InlineData("--State banned", "--State can't stand alone")]
    [InlineData("--Letters", "--Letters needs a value")]
    [InlineData("--Give --Goods 2:2:50", "--Give needs a value")]
    public void What_is_mistyped_is_refused(string args, string refusal) =>
        Assert.StartsWith(refusal, Assert.Throws<ArgumentException>(() => CommandLine.Read(args.Split(' '))).Message);

    [Fact]
    public void Values_are_read_in_both_forms_and_names_in_any_letter_case()
    {
        var line = CommandLine.Read(["--letter", "12", "--Text=1 + 1 = 2", "--StoreFolder", "cove"]);
        Assert.Equal(("12", "1 + 1 = 2", "cove", null), (line["Letter"], line["Text"], line["StoreFolder"], line["Address"]));
        Assert.Equal("", CommandLine.Read(["--Player", "1.brindlecove", "--Role", ""])["Role"]); // takes it away
    }

    [Theory]
    [InlineData("False", false)]
    [InlineData("true", true)]
    [InlineData(null, null)]
    public void One_of_two_words_can_be_chosen(string? word, bool? expected) =>
        Assert.Equal(expected, CommandLine.Read(word == null ? [] : ["--TakesLogs", word]).Choice("TakesLogs", "true", "false"));

    [Fact]
    public void Any_other_word_is_refused() =>
        Assert.Throws<ArgumentException>(() => CommandLine.Read(["--TakesLogs", "no"]).Choice("TakesLogs", "true", "false"));

    [Theory]
    [InlineData("2:2")]
    [InlineData("2:2:0")]
    [InlineData("2:-2:50")]
    [InlineData("22:2:50")]
    public void What_no_game_can_give_is_refused(string goods) => Assert.Throws<FormatException>(() => Goods.Parse(goods));
}
