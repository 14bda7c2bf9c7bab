/*
 * Joins the controls of the flight test to TestBezierTweenManager. OnStart adds the listeners and
 * chooses the first kind; Choose lets the manager make a new sample and then builds a field for
 * each number of that kind. A typed number goes into the sample at once, and icons copy the sample
 * when they are made, so those already under way keep theirs. The help text tells after each such
 * change whether anything can fly.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.Flight;

/// <summary>Shows the numbers of the flight and takes others. The next icon flies as they say.</summary>
public sealed class FlightBoard : Component
{
    private const int MostCharacters = 6;
    private const float FieldWidth = 275;
    private const string Help = "Click anywhere, and an icon flies from there. You can drag its goal.";
    private const string Crossed = "Nothing flies: maxDiffX must be larger than minDiffX.";

    private readonly ListRows _rows = new();

    public TestBezierTweenManager Manager { get; set; } = null!; // all of these are set by the scene
    public Dropdown Kinds { get; set; } = null!;
    public ScrollView Numbers { get; set; } = null!;
    public Toggle RewardToggle { get; set; } = null!;
    public InputField CountField { get; set; } = null!;
    public Label HelpText { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;

    internal static InputField AddField(Builder b, Component place, string name, float width, int limit)
    {
        b.Label(place, TextStyle.Small.Sized(21).Aligned(Align.MiddleLeft).OneLine, name, width, 30).At(Align.UpperLeft, 6, 0);
        var field = b.InputField(place, width, limit: limit).Sized(width, 56).At(Align.LowerLeft).Named("Field" + name).Flat();
        field.TextLabel.Style = field.TextLabel.Style.Sized(24);
        field.SetMargins(new(18, 4, 18, 6));
        // Digits, '-' and '.' pass, yet "-" or "1-2" can still be typed; Listen has to sort those
        // out.
        field.Accepts = c => char.IsAsciiDigit(c) || c is '-' or '.';
        return field;
    }

    protected override void OnStart()
    {
        Kinds.Changed.Add(Choose);
        RewardToggle.Changed.Add(isOn => Manager.TestRewardTween = isOn);
        // Filled before Listen, so only typing counts.
        CountField.SetQuietly(Write(Manager.tweenCount));
        // The fraction is cut off, "2.7" giving 2, and with 0 or less no reward sets out.
        Listen(CountField, count => Manager.tweenCount = (int)count);
        CloseButton.Clicked.Add(App.Quit);
        // Has to run before the first press, which needs a sample.
        Choose(0);
    }

    /// <summary>What was tried out stands nowhere else, so whoever only closes the list of kinds mustn't lose it.</summary>
    protected override void OnUpdate()
    {
        if (!Input.KeyDown(Key.Escape)) return;
        if (Kinds.IsOpen) EventSystem.Select(null);
        else App.Quit();
    }

    private void Choose(int kind)
    {
        // First, because the rows read Numbers and TweenObject, which this replaces.
        Manager.Choose(TestBezierTweenManager.Kinds[kind]);
        _rows.Clear();
        // Seven numbers would make four rows, the last with a single field.
        foreach (var pair in Manager.Numbers.Chunk(2))
        {
            _rows.Add(Numbers, b =>
            {
                // Two fields and their gap, 2 * 275 + 16 = 566, fit into the 580 of the list in
                // FlightScene.
                var row = b.New<Row>("Numbers").Sized((FieldWidth * 2) + 16, 92);
                (row.Spacing, row.ChildAlignment) = (16, Align.MiddleLeft);
                foreach (var number in pair) AddNumber(b, row, number);
                return row;
            });
        }

        ShowHelp();
    }

    private void AddNumber(Builder b, Row row, FlightNumber number)
    {
        var field = AddField(b, b.Group(row, number.Name).Sized(FieldWidth, 90), number.Name, FieldWidth, MostCharacters);
        field.SetQuietly(Write(number.Read(Manager.TweenObject)));
        Listen(field, value =>
        {
            number.Write(Manager.TweenObject, value);
            // CanFly reads the sample, so ask after the write.
            ShowHelp();
        });
    }

    /// <summary>What isn't a number yet turns red and changes nothing.</summary>
    private static void Listen(InputField field, Action<float> take)
    {
        var ink = field.TextLabel.Color;
        field.Changed.Add(text =>
        {
            var isNumber = float.TryParse(text, CultureInfo.InvariantCulture, out var value);
            field.TextLabel.Color = isNumber ? ink : Ink.Lacking;
            if (isNumber) take(value);
        });
    }

    private void ShowHelp() => HelpText.Text = Manager.CanFly ? Help : Crossed;

    /// <summary>
    /// Invariant, as the fields accept '.' but no comma.
    /// </summary>
    private static string Write(float value) => value.ToString(CultureInfo.InvariantCulture);
}
