/*
 * Checks how typed words become options and how a text of three numbers becomes goods.
 * CommandLine.Read turns the words into a line that is asked by option name, and Choice then
 * narrows one option to two words, while Goods.Parse is tested on its own. The tests share no
 * state, and refused input is set against accepted input for both.
 */
namespace BrindleCove.Backend.Tests;

public sealed class CommandLineTests
{
    /// <summary>
    /// Each text is split at every blank, so no value here can hold one. The refusal is only the
    /// beginning of the message, and the exception must be an ArgumentException itself, not a type
    /// derived from it. The last case shows that names are compared without regard to case but
    /// quoted as typed.
    /// </summary>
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
    [InlineData("--Give 1.brindlecove --Goods 2:2:50 --goods 2:3:25", "--goods stands there twice")]
    public void What_is_mistyped_is_refused(string args, string refusal) =>
        Assert.StartsWith(refusal, Assert.Throws<ArgumentException>(() => CommandLine.Read(args.Split(' '))).Message);

    [Fact]
    public void Values_are_read_in_both_forms_and_names_in_any_letter_case()
    {
        // Only the first = parts the name from the value, so "1 + 1 = 2" arrives whole.
        var line = CommandLine.Read(["--letter", "12", "--Text=1 + 1 = 2", "--StoreFolder", "cove"]);
        Assert.Equal(("12", "1 + 1 = 2", "cove", null), (line["Letter"], line["Text"], line["StoreFolder"], line["Address"]));
        Assert.Equal("", CommandLine.Read(["--Player", "1.brindlecove", "--Role", ""])["Role"]); // takes it away
    }

    /// <summary>
    /// An option left out gives null, which is not the same as false.
    /// </summary>
    [Theory]
    [InlineData("False", false)]
    [InlineData("true", true)]
    [InlineData(null, null)]
    public void One_of_two_words_can_be_chosen(string? word, bool? expected) =>
        Assert.Equal(expected, CommandLine.Read(word == null ? [] : ["--TakesLogs", word]).Choice("TakesLogs", "true", "false"));

    [Fact]
    public void Any_other_word_is_refused() =>
        Assert.Throws<ArgumentException>(() => CommandLine.Read(["--TakesLogs", "no"]).Choice("TakesLogs", "true", "false"));

    /// <summary>
    /// Several cases lie one past a bound that the next theory accepts: 2:14 against 2:13, 3:61
    /// against 3:60, 4:5 against 4:4.
    /// </summary>
    [Theory]
    [InlineData("2:2")]
    [InlineData("2:2:0")]
    [InlineData("2:-2:50")]
    [InlineData("22:2:50")]
    [InlineData("0:2:50")]
    [InlineData("2:0:50")]
    [InlineData("2:14:50")]
    [InlineData("3:61:5")]
    [InlineData("4:5:1")]
    [InlineData("6:60:1")]
    [InlineData("7:60:1")]
    [InlineData("8:60:1")]
    public void What_no_game_can_give_is_refused(string goods) => Assert.Throws<FormatException>(() => Goods.Parse(goods));

    /// <summary>
    /// Writing the parsed numbers out again must give the same text, so no part may be lost or
    /// swapped.
    /// </summary>
    [Theory]
    [InlineData("1:0:1")]
    [InlineData("2:13:50")]
    [InlineData("3:60:5")]
    [InlineData("4:4:1")]
    [InlineData("5:0:1")]
    [InlineData("6:2001:1")]
    [InlineData("7:541:1")] // from another file than the first avatars
    [InlineData("8:3001:600")]
    public void Whatever_the_game_has_can_be_given(string goods) =>
        Assert.Equal(goods, Goods.Parse(goods) is var (type, subType, amount) ? $"{type}:{subType}:{amount}" : "");
}
