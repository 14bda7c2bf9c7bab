using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Tools.Cheats.Overlay.Widgets;

namespace BrindleCove.Tools.Cheats.Overlay;

/// <summary>The chosen entry: what it asks, and the button that does it.</summary>
public sealed class CheatView : Component, ICheatView
{
    [Inject] private readonly PopupManager _popupManager = null!;

    private SceneObject? _arguments;
    private List<IArgumentView> _argumentViews = [];
    private bool _needsIsland;

    public BaseCheat? Cheat { get; private set; }
    public Label CheatName { get; set; } = null!; // all of these are set by the template
    public Image Icon { get; set; } = null!;
    public ScrollView ArgumentParent { get; set; } = null!;
    public Button ApplyButton { get; set; } = null!;
    public Button FloatButton { get; set; } = null!;
    public Button CleanBundleCacheButton { get; set; } = null!;

    public void SetCheat(BaseCheat cheat)
    {
        Cheat = cheat;
        CheatName.Text = cheat.GetCheatName();
        Icon.Sprite = Pictures.Icon(cheat.Icon);
        var isReady = CheatServices.TryFill(cheat);
        _needsIsland = !isReady;
        ApplyButton.Object.SetActive(isReady);
        FloatButton.Object.SetActive(isReady);
        ClearAllArgumentView();
        ArgumentParent.NormalizedPosition = Vector2.One;
        if (isReady)
        {
            cheat.PrepareAnew();
            ResetView();
        }
        else _arguments = CheatTemplates.NeedsIsland.Create(ArgumentParent.Content).Object;
    }

    public void RefreshView()
    {
        foreach (var view in _argumentViews.ToArray()) view.RefreshView();
    }

    public void ResetView() => Rebuild(argBuilder: null);

    public void ReprintView(Action argBuilder) => Rebuild(() =>
    {
        Cheat?.ResetArgumentDictionary();
        argBuilder();
    });

    protected override void OnCreate() => CheatArgumentHelper.CurrentCheatView = this;

    protected override void OnStart()
    {
        ApplyButton.Clicked.Add(OnApplyCheatClicked);
        FloatButton.Clicked.Add(OnFloatCheatClicked);
        CleanBundleCacheButton.Clicked.Add(CleanBundleCache);
    }

    /// <summary>Behind the title the island is still being loaded.</summary>
    protected override void OnUpdate()
    {
        if (_needsIsland && CheatServices.IsIslandThere) SetCheat(Cheat!);
    }

    protected override void OnDestroy()
    {
        if (CheatArgumentHelper.CurrentCheatView == this) CheatArgumentHelper.CurrentCheatView = null;
    }

    /// <summary>Who types goes on typing in the field of the same name.</summary>
    private void Rebuild(Action? argBuilder)
    {
        var typed = _argumentViews.OfType<Component>().FirstOrDefault(view => view.Object.GetBelow<InputField>() is { IsFocused: true })
            ?.Object.Name;
        ClearAllArgumentView();
        argBuilder?.Invoke();
        if (Cheat == null) return;
        (_arguments, _argumentViews) = ArgumentBuilders.Make(ArgumentParent.Content, ArgumentLook.Paper, Cheat.ArgumentDictionary.Values);
        if (typed != null)
            _argumentViews.OfType<Component>().FirstOrDefault(view => view.Object.Name == typed)?.Object.GetBelow<InputField>()?.Focus();
    }

    private void ClearAllArgumentView()
    {
        _argumentViews = [];
        _arguments.Alive()?.Destroy();
        _arguments = null;
    }

    private void OnApplyCheatClicked() => Cheat?.ApplyOrTell(_popupManager);

    private void OnFloatCheatClicked()
    {
        if (Cheat == null || _popupManager.DefaultCanvas is not { } canvas) return;
        var panel = CheatTemplates.Pinned.Create(canvas);
        panel.SetCheatInstance(Cheat);
        _popupManager.Hide<CheatPopup>();
    }

    private static void CleanBundleCache()
    {
        App.Log(LogKind.Warning, "Cache Cleared");
        BundleStore.Clear();
    }
}
