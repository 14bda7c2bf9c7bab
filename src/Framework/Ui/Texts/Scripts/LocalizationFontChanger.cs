/*
 * Lets the game's main fonts write the active language by putting a language-specific font in
 * front of their fallbacks and taking over its line height. Initialize saves each font's own
 * values, applies the current language and then listens for changes. Each change goes through
 * UpdateFont, which waits for the asset loader if need be, then either restores the saved values
 * or loads the extra font. Dispose puts the saved values back.
 */
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Ui.Texts.Scripts;

/// <summary>Gives the game's own fonts the help that the active language needs.</summary>
public sealed class LocalizationFontChanger : Component, IInitializable, IDisposable
{
    private static readonly string[] MainFonts = [Fonts.Black, Fonts.ExtraBold];

    private sealed record Defaults(Font Font, IReadOnlyList<Font> Fallbacks, float LineHeight);

    [Inject] private LocalizationManager _localizationManager = null!;
    [Inject] private IAssetLoader _assetLoader = null!;

    private List<Defaults> _defaults = [];
    private bool _isWaiting;

    public void Initialize()
    {
        // Must come before the first update: AddFallbackFont and RestoreFonts both work from these
        // saved values.
        _defaults = [.. MainFonts.Select(Font.Get)
            .Select(font => new Defaults(font, font.Fallbacks, font.LineHeight))];
        UpdateFontForActiveLanguage();
        Listen<LanguageChangedSignal>(OnLanguageChanged);
    }

    public void UpdateFontForActiveLanguage() => UpdateFont(_localizationManager.ActiveLanguage);
    public void OnLanguageChanged(LanguageChangedSignal signal) => UpdateFont(signal.ActiveLanguageCode);

    public void UpdateFont(string language)
    {
        if (!_assetLoader.IsReady())
        {
            // One wait is enough for several changes, since its callback reads the language that
            // is active by then and not the one passed here.
            if (_isWaiting) return;
            _isWaiting = true;
            this.WaitUntilWithCallback(_assetLoader.IsReady, UpdateFontForActiveLanguage);
            return;
        }

        _isWaiting = false;
        if (FontHelper.GetConfig(language) is not { } config)
        {
            RestoreFonts();
            return;
        }

        _assetLoader.LoadAsset<Font>(config.BundleName, config.FontAssetName, font =>
        {
            // The player may have chosen another language meanwhile.
            if (font != null && _localizationManager.ActiveLanguage == config.LanguageCode) AddFallbackFont(font, config);
        });
    }

    /// <summary>The fonts outlive a restart, and the next start takes them as it finds them.</summary>
    public void Dispose() => RestoreFonts();

    private void AddFallbackFont(Font font, FontConfig config)
    {
        foreach (var (main, fallbacks, _) in _defaults)
        {
            // Built from the saved fallbacks, not the present ones, so going from "ja" to "ko"
            // replaces the Japanese font instead of stacking both.
            main.Fallbacks = [font, .. fallbacks];
            main.LineHeight = config.LineHeight;
        }
    }

    private void RestoreFonts()
    {
        foreach (var (font, fallbacks, lineHeight) in _defaults) (font.Fallbacks, font.LineHeight) = (fallbacks, lineHeight);
    }
}
