using System.Collections;
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Ui.Texts;

/// <summary>
/// Turns text keys into texts of the active language. A key without a text shows itself. Placeholders are filled from
/// flat lists of names and values, the caller's before the global ones. If the caller's first value is 1 and there is a second
/// text for one, its key with ".one" behind it, that is written. Lookups work before the service is Ready, from the texts that
/// ship with the program.
/// </summary>
public sealed class LocalizationManager : Manager
{
    public const string DefaultLanguageCode = TranslationTables.DefaultLanguageCode;

    private const string ForOne = ".one";

    private static readonly string[] EmptyList = [];

    private readonly TranslationTables _tables = new();
    private readonly PlaceholderFiller _filler = new();

    [Inject] private SignalBus _signalBus = null!;
    [Inject] private DataManager _dataManager = null!;
    [Inject] private ConnectionManager _connectionManager = null!;
    [Inject] private IDownloadChecker _downloadChecker = null!;
    [Inject(Id = "DeferInitialDownload")] private bool _deferInitialDownload = true;

    private string? _activeLanguage;

    /// <summary>
    /// The texts of the player's language couldn't be fetched, and they read English until the next start, or until they choose a language
    /// that can be read. Their choice stays as it is till then.
    /// </summary>
    private bool _isStandIn;

    /// <summary>The player has chosen it, and its texts are being read. Whoever clicks twice chooses it once.</summary>
    private string? _comingLanguage;

    /// <summary>The shipped texts of the start language were found.</summary>
    public bool HavePartialSupport { get; set; }

    /// <summary>Setting it stores the choice and announces it, if it is another one.</summary>
    public string ActiveLanguage
    {
        get => _activeLanguage ?? "";
        set
        {
            if (value == _activeLanguage) return;
            _activeLanguage = value;
            if (IsReady()) SaveData(false);
            LanguagePreference.Store(value);
            _tables.LoadPartial(value);
            _signalBus.Fire(new LanguageChangedSignal(value));
        }
    }

    /// <summary>For those who ask before the service is there.</summary>
    public static string GetActiveLanguageCode() => LanguagePreference.Language ?? GetSystemLanguageCode();

    /// <summary>The language of the device, or English if the game doesn't speak it.</summary>
    public static string GetSystemLanguageCode() => SupportedOrDefault(LanguageCodeMapper.GetApplicationLanguageCode());
    public static bool HasLanguageSupport(string languageCode) =>
        !string.IsNullOrEmpty(languageCode) && LanguageList.Current.HasLanguageSupport(languageCode);

    public string GetLocalizedString(string? key, params string[]? replacementList) =>
        GetLocalizedStringInLanguage(ActiveLanguage, key, replacementList);

    /// <summary>None where no text of that key was written.</summary>
    public string? FindLocalizedString(string key) => GetLocalizedString(key) is var text && text != key ? text : null;

    public string GetLocalizedStringInLanguage(string languageCode, string? key, params string[]? replacementList)
    {
        if (string.IsNullOrEmpty(key)) return "";
        if (_tables.TryGetTranslation(languageCode) is not { } translation) return key;
        var text = (replacementList is [_, "1", ..] ? translation.Find(key + ForOne) : null) ?? translation.GetLocalizedString(key);
        var filled = _filler.FillReplacements(translation, text, replacementList ?? EmptyList);
        return filled == "" ? key : filled;
    }

    /// <summary>The text in every loaded language that has one.</summary>
    public Dictionary<string, string> GetLocalizedStrings(string key, params string[]? replacements) => _tables.Loaded
        .Where(table => table.Value.GetLocalizedString(key) != key)
        .ToDictionary(table => table.Key, table => GetLocalizedStringInLanguage(table.Key, key, replacements));

    public List<string>? GetLocalizationKeysWithPrefix(string prefix) =>
        _tables.TryGetTranslation(ActiveLanguage)?.GetKeysWithPrefix(prefix);

    /// <summary>Fills this placeholder in every text whose caller doesn't.</summary>
    public void AddOrUpdateGlobalReplacement(string key, string value) => _filler.SetGlobal(key, value);
    public void RemoveGlobalReplacement(string key) => _filler.RemoveGlobal(key);

    /// <summary>The player's choice. The texts change when the table of the language has been read.</summary>
    public void ChangeLanguage(string languageCode)
    {
        if (languageCode == _comingLanguage || (languageCode == _activeLanguage && !_isStandIn)) return;
        _comingLanguage = languageCode;
        StartRoutine(ReadAndChange(languageCode));
    }

    /// <summary>For authors: the files of this language have changed. One that nobody has read yet can wait.</summary>
    public IEnumerator ReadTextsAnew(string languageCode)
    {
        if (!IsTranslationLoadedForLanguage(languageCode, false)) yield break;
        ReadTexts(languageCode, translation => _tables[languageCode] = translation ?? _tables[languageCode]);
        yield return WaitForAssets();
        _signalBus.Fire(new LanguageChangedSignal(ActiveLanguage)); // what is being shown is written anew
    }

    public bool IsTranslationLoadedForLanguage(string languageCode, bool includePartial) =>
        HasLanguageSupport(languageCode) && _tables[languageCode] is { } table && (includePartial || !table.IsPartialTranslation);

    public bool LoadPartialTranslation(string languageCode) => _tables.LoadPartial(languageCode);
    public bool LoadAllPartialTranslations() => GetLanguageCodes().Count(LoadPartialTranslation) > 0;
    public List<Language> GetLanguages() => LanguageList.Current.LanguageList;
    public List<string> GetLanguageCodes() => [.. GetLanguages().Select(language => language.LanguageCode)];
    public Language? GetLanguage(string languageCode, bool fallbackDefault) => _tables.GetLanguage(languageCode, fallbackDefault);
    public string GetLanguageName(string languageCode) => LanguageList.Current.LanguageDictByCode[languageCode].Name;

    public override void SaveData(bool isImmediate)
    {
        if (Settings is not { } settings || _activeLanguage == null || _isStandIn) return;
        settings.Language = _activeLanguage;
        if (LanguagePreference.Fallback == FallbackStatus.ReturningToSystem) LanguagePreference.Fallback = FallbackStatus.NotUsing;
        LanguagePreference.Store(_activeLanguage);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_SETTINGS, settings, isImmediate);
    }

    public override void LoadData()
    {
        if (Settings?.Language is { } saved && HasLanguageSupport(saved) && LanguagePreference.Fallback != FallbackStatus.ReturningToSystem)
            ActiveLanguage = saved;
    }

    // The loading screen speaks the player's language before any service is Ready.
    protected override void OnCreate()
    {
        var language = SupportedOrDefault(GetActiveLanguageCode());
        if (!_tables.LoadPartial(language)) return;
        _activeLanguage = language;
        HavePartialSupport = true;
    }

    protected override void PreInitialize()
    {
        if (IsBundleIndexReady()) BundleIndexReadyReceived();
        else Listen<BundleIndexReadySignal>(BundleIndexReadyReceived);
    }

    protected override bool CanInitialize() =>
        base.CanInitialize() && _dataManager.IsReady() && (!_deferInitialDownload || _downloadChecker.IsReady());

    protected override IEnumerator InitializeManager()
    {
        LoadData();
        if (_activeLanguage == null) ActiveLanguage = DefaultLanguageCode;
        LoadTranslation(ActiveLanguage);
        yield return WaitForAssets();
        if (ActiveLanguage != DefaultLanguageCode && !IsTranslationLoadedForLanguage(ActiveLanguage, false)) yield return FallBack();
        SetManagerReady();
        Save();
    }

    private WispSettingsData? Settings => _dataManager.GetData<WispSettingsData>(WispDataConstants.WISPDATA_KEYWORD_SETTINGS);

    private static string SupportedOrDefault(string languageCode) => HasLanguageSupport(languageCode) ? languageCode : DefaultLanguageCode;

    // Until a save has confirmed the language, each start looks at the device's again. So does one that finds no preference, as after a new
    // installation: there the device's language wins over the one in the save, on purpose. One that can't be downloaded now has to wait
    // for a start with a connection.
    private void BundleIndexReadyReceived()
    {
        if (!_deferInitialDownload || (LanguagePreference.Language != null && LanguagePreference.Fallback == FallbackStatus.NotUsing))
            return;

        var (language, status) = (GetSystemLanguageCode(), FallbackStatus.ReturningToSystem);
        if (_connectionManager.InternetStatus != InternetReachability.Internet && _downloadChecker.IsDownloadRequired(language))
            (language, status) = (DefaultLanguageCode, FallbackStatus.Using);
        ActiveLanguage = language;
        LanguagePreference.Fallback = status;
    }

    private IEnumerator ReadAndChange(string languageCode)
    {
        if (!IsTranslationLoadedForLanguage(languageCode, false)) LoadTranslation(languageCode);
        yield return WaitForAssets();
        _comingLanguage = null;

        // Where it had to be fetched, a window has told why it didn't come. A damaged file of the game itself is only in the log.
        if (!IsTranslationLoadedForLanguage(languageCode, false)) yield break;
        LanguagePreference.Fallback = FallbackStatus.NotUsing;
        if (_isStandIn) (_isStandIn, _activeLanguage) = (false, null); // English may be just what they want
        ActiveLanguage = languageCode;
    }

    private IEnumerator FallBack()
    {
        (_isStandIn, _activeLanguage) = (true, DefaultLanguageCode);
        LoadTranslation(DefaultLanguageCode);
        yield return WaitForAssets();
        _signalBus.Fire(new LanguageChangedSignal(DefaultLanguageCode));
    }

    private void LoadTranslation(string languageCode) => ReadTexts(languageCode, translation =>
    {
        if (translation == null)
        {
            Report("Translation is null");
            return;
        }

        if (_tables[languageCode] is { IsPartialTranslation: false }) Report("Duplicate translation read");
        _tables[languageCode] = translation;
    });

    private void ReadTexts(string languageCode, Action<Translation?> callback) =>
        ReadCollection(BundleNameProvider.TextTable + languageCode, callback);

    private static void Report(string message) =>
        LogManager.sendLogErrorEvent(message, LogPriority.HIGH, nameof(LocalizationManager), nameof(LoadTranslation));
}
