using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Tools.Cheats.Overlay.Widgets;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>An entry that stays on the screen while one plays. It takes what is typed at once, and soon shows what has changed.</summary>
public sealed class CheatGUIView : Component
{
    private const float MostHeight = 772;
    public const float Width = 430;
    public const float HeadHeight = 146;
    private const float Foot = 16;
    private const float Step = Width + 26;
    public const float Margin = 24;

    /// <summary>To read all arguments in each frame would slow down the very game that is looked at.</summary>
    private const double SecondsBetweenLooks = 0.1;

    [Inject] private readonly PopupManager _popupManager = null!;

    private BaseCheat _cheatInstance = null!; // set as soon as it is made
    private ArgumentList? _arguments;
    private List<object> _shown = [];
    private double _nextLook;

    public Label Title { get; set; } = null!; // all of these are set by the template
    public Button CloseButton { get; set; } = null!;
    public Button ResetButton { get; set; } = null!;
    public Button ApplyButton { get; set; } = null!;
    public Toggle AutoRefresh { get; set; } = null!;
    public ScrollView ArgumentParent { get; set; } = null!;

    private int Place { get; set; } = -1;
    private ArgumentList Arguments => _arguments ??= new(ArgumentParent.Content, ArgumentLook.Glass);

    public void SetCheatInstance(BaseCheat cheat)
    {
        _cheatInstance = cheat;
        Object.Name = cheat.GetCheatName() + "CheatGUIView";
        Title.Text = cheat.GetCheatName() + " Cheat";
    }

    protected override void OnStart()
    {
        var taken = Scenes.All<CheatGUIView>().Where(panel => panel != this).Select(panel => panel.Place).ToList();
        Place = Enumerable.Range(0, taken.Count + 1).First(place => !taken.Contains(place));
        CloseButton.Clicked.Add(() => Object.Destroy());
        ResetButton.Clicked.Add(() => _cheatInstance.PrepareAnew());
        ApplyButton.Clicked.Add(() => _cheatInstance.ApplyOrTell(_popupManager));
    }

    protected override void OnUpdate()
    {
        if (Time.RealNow < _nextLook) return;
        _nextLook = Time.RealNow + SecondsBetweenLooks;
        if (AutoRefresh.IsOn) _cheatInstance.PrepareAnew();
        if (!_shown.SequenceEqual(Shape(_cheatInstance)))
        {
            _shown = [.. Shape(_cheatInstance)];
            Arguments.PopulateArgumentView(_cheatInstance.argumentDictionary.Values);
        }
        Arguments.Refresh(alsoTyped: AutoRefresh.IsOn);
    }

    protected override void OnLateUpdate()
    {
        Stand();
        Fit();
    }

    /// <summary>Side by side from the right, as many as the window has room for. The next ones lie over them.</summary>
    private void Stand()
    {
        var places = Math.Max(1, (int)(((RectTransform)Transform.Parent!).Rect.Width / Step));
        this.Rect().AnchoredPosition = new(-Margin - (Place % places * Step), this.Rect().AnchoredPosition.Y);
    }

    /// <summary>As high as its arguments need.</summary>
    private void Fit()
    {
        var height = Math.Min(MostHeight, HeadHeight + ArgumentParent.Content.Rect.Height + Foot);
        if (Math.Abs(this.Rect().Rect.Height - height) < 1) return;
        this.Rect().SetSize(new(this.Rect().Rect.Width, height));
        ArgumentParent.RectTransform.SetSize(new(ArgumentParent.RectTransform.Rect.Width, height - HeadHeight - Foot));
    }

    /// <summary>What a widget can't follow by itself: other arguments, other options.</summary>
    private static IEnumerable<object> Shape(BaseCheat cheat) => cheat.argumentDictionary.Values
        .Where(argument => argument is not (CheatArgumentHidden or CheatArgumentSeperator))
        .SelectMany(argument => argument is CheatArgumentDropdown choice ? [argument, .. choice.Options] : (object[])[argument]);
}
