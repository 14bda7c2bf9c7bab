/*
 * Checks the text and number helpers by calling them with literal input and comparing what comes
 * back. The parsing tests pass -1 as the value to fall back on, so an expected -1 marks input that
 * was refused. Two tests touch something outside their own values: one switches the current
 * culture and restores it, the other runs a game loop for as long as it needs a device language.
 */
using System.Globalization;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Framework.Tests.Core;

public sealed class TextExtensionsTests
{
    [Theory]
    [InlineData(" 42 ", 42)]
    [InlineData("+7", 7)]
    [InlineData("4,200", -1)]
    [InlineData("4.2", -1)]
    [InlineData("99999999999", -1)]
    [InlineData(null, -1)]
    public void Whole_numbers_are_read_or_replaced(string? text, int number) => Assert.Equal(number, text.ParseOrDefault(-1));

    [Theory]
    [InlineData("1e3", 1000)]
    [InlineData("-0.5", -0.5f)]
    [InlineData("1,5", -1)]
    public void Numbers_are_read_alike_on_every_machine(string text, float number)
    {
        var culture = CultureInfo.CurrentCulture;
        // German uses the comma as its decimal sign, so a parser that followed the current culture
        // would read "1,5" as one and a half. The expected -1 shows that it doesn't.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        try
        {
            Assert.Equal(number, text.ParseOrDefaultFloat(-1));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Theory]
    [InlineData("pt_BR.UTF-8", "pt")]
    [InlineData("nn-NO", "nb")]
    [InlineData("zh-CN", "zh")]
    [InlineData("zh-TW", "hk")]
    [InlineData("zh-Hans-HK", "zh")] // the script says more than the country
    [InlineData("hi-IN", "en")]
    public void The_language_of_a_device_has_a_code(string culture, string code)
    {
        using var game = TestLoop.Start();
        // The mapper takes no argument, so the language has to be set on the running game's device
        // before the call.
        game.Window.Device = game.Window.Device with { Language = culture };
        Assert.Equal(code, LanguageCodeMapper.GetApplicationLanguageCode());
    }

    [Theory]
    [InlineData("normal", LogPriority.NORMAL)]
    [InlineData("5", LogPriority.NORMAL)]
    [InlineData("7", LogPriority.HIGH)]
    [InlineData("", LogPriority.HIGH)]
    [InlineData("NORMAL, LOW", LogPriority.HIGH)]
    public void Names_and_numbers_of_members_are_read(string text, LogPriority priority) =>
        Assert.Equal(priority, text.ToEnum(LogPriority.HIGH));

    [Theory]
    [InlineData("AB", "a")]
    [InlineData("ABC", "aBC")]
    [InlineData("", "")]
    public void Camel_case_drops_the_second_of_two_letters(string text, string camelCase) => Assert.Equal(camelCase, text.ToCamelCase());

    [Fact]
    public void Texts_are_split_and_decoded()
    {
        Assert.Equal("Map Item Type", "MapItemType".SplitCamelCase());
        Assert.Equal("a &lt; b\n\"c\"", "a &amp;lt; b\\n&quot;c&quot;".ConvertEncodedStringToNormal());
    }

    /// <summary>
    /// Up means towards positive infinity: -2.49 becomes -2.4 and not -2.5. Negative places round
    /// to tens and hundreds: with -2, 1234 is 12.34 hundreds, which gives 13 hundreds.
    /// </summary>
    [Theory]
    [InlineData(2.41f, 1, 2.5f)]
    [InlineData(-2.49f, 1, -2.4f)]
    [InlineData(1234, -2, 1300)]
    public void Numbers_are_rounded_up(float number, int places, float rounded) => Assert.Equal(rounded, number.RoundUp(places));

    [Fact]
    public void Versions_and_differences_are_written()
    {
        // A Version made without a build number has -1 as its Build, so 1.33 comes out one lower
        // than 1.33.0.
        Assert.Equal(new Version(1, 33, 0).ToInt() - 1, new Version(1, 33).ToInt());
        Assert.Equal(["+1500", "-7", "0"], new[] { 1500, -7, 0 }.Select(number => number.ToSignedString()));
    }
}
