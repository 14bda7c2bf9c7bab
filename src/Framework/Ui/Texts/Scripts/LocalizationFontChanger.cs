using BrindleCove.Framework.Core.Bundles;
using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Ui.Texts.Scripts;

/// <summary>Gives the game's own fonts the help that the active language needs.</summary>
public sealed class LocalizationFontChanger : Component, IInitializable, IDisposable
{
    private sealed record Defaults(Font Font, IReadOnlyList<Font> Fallbacks, float LineHeight);

    [Inject] private LocalizationManager _localizationManager = null!;
    [Inject] private IAssetLoader _assetLoader = null!;
    [Inject] private SignalBus _signalBus = null!;

    private List<Defaults> _mainFonts = [];
    private bool _isWaiting;

    public void Initialize()
    {
        _mainFonts = [.. new[] { Fonts.Black, Fonts.ExtraBold }.Select(Font.Get).Select(font => new Defaults(font, font.Fallbacks, font.LineHeight))];
        UpdateFontForActiveLanguage();
        _signalBus.Subscribe<LanguageChangedSignal>(OnLanguageChanged);
    }

    public void UpdateFontForActiveLanguage() => UpdateFont(_localizationManager.ActiveLanguage);
    public void OnLanguageChanged(LanguageChangedSignal signal) => UpdateFont(signal.ActiveLanguageCode);

    public void UpdateFont(string language)
    {
        if (!_assetLoader.IsReady())
        {
            if (_isWaiting) return;
            _isWaiting = true;
            this.WaitUntilWithCallback(_assetLoader.IsReady, UpdateFontForActiveLanguage);
            return;
        }

        _isWaiting = false;
        if (FontHelper.GetConfig(language) is not { } config)
        {
            RestoreFallbacks();
            foreach (var (font, _, lineHeight) in _mainFonts) font.LineHeight = lineHeight;
            return;
        }

        _assetLoader.LoadAsset<Font>(config.BundleName, config.FontAssetName, font =>
        {
            // The player may have chosen another language meanwhile.
            if (font != null && _localizationManager.ActiveLanguage == config.LanguageCode) AddFallbackFont(font, config);
        });
    }

    public void Dispose() => _signalBus.TryUnsubscribe<LanguageChangedSignal>(OnLanguageChanged);

    protected override void OnDestroy() => RestoreFallbacks();

    private void AddFallbackFont(Font font, FontConfig config)
    {
        foreach (var (main, fallbacks, _) in _mainFonts)
        {
            main.Fallbacks = [font, .. fallbacks];
            main.LineHeight = config.LineHeight;
        }
    }

    private void RestoreFallbacks()
    {
        foreach (var (font, fallbacks, _) in _mainFonts) font.Fallbacks = fallbacks;
    }
}
