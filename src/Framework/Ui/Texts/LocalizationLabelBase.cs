namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Shows the text of a key, and reads it again whenever the language changes.</summary>
public abstract class LocalizationLabelBase : Component
{
    [Inject] private LocalizationManager _localizationManager = null!;

    /// <summary>Without a key, the text that the label has at first is the key.</summary>
    public string localizationKey = "";

    /// <summary>Names and values of placeholders, in turn.</summary>
    public string[] replacementList = [];

    private Action<string>? _onTextRefreshed;
    private bool waitingRefresh;
    private bool _isStarted;

    protected bool isInitialized { get; set; }

    public abstract string GetText();
    public abstract void SetText(string text);

    /// <summary>One of <see cref="Fonts"/>; empty while nothing shows the text.</summary>
    public abstract string GetFont();
    public abstract void SetFont(string font);

    public void SetLocalizationTextKey(string key)
    {
        localizationKey = key;
        RefreshLabel();
    }

    public void SetLocalizationTextKey(string key, params string[]? rpList)
    {
        localizationKey = key;
        SetReplacementList(rpList);
    }

    /// <summary>Null keeps the present values. A call without any removes them.</summary>
    public void SetReplacementList(params string[]? rpList)
    {
        if (rpList != null) replacementList = rpList;
        RefreshLabel();
    }

    public void RefreshLabel()
    {
        if (!_isStarted) return;
        if (!_localizationManager.IsReady() && !waitingRefresh)
        {
            waitingRefresh = true;
            StartRoutine(_localizationManager.WaitForReady(() =>
            {
                waitingRefresh = false;
                RefreshLabel();
            }));
        }

        if (!isInitialized) Init();
        var text = PostProcessText(_localizationManager.GetLocalizedString(localizationKey, replacementList));
        SetText(text);
        _onTextRefreshed?.Invoke(text);
    }

    /// <summary>Called with the new text after every refresh. Gives the label back.</summary>
    public LocalizationLabelBase AddOnTextRefreshed(Action<string> callback)
    {
        _onTextRefreshed += callback;
        return this;
    }

    public void RemoveOnTextRefreshed(Action<string> callback) => _onTextRefreshed -= callback;
    public void ClearAllEvents() => _onTextRefreshed = null;

    protected override void OnStart()
    {
        _isStarted = true;
        RefreshLabel();
        Listen<LanguageChangedSignal>(RefreshLabel);
    }

    // A wait that ended with the inactive object would keep later refreshes from waiting.
    protected override void OnEnable()
    {
        if (!waitingRefresh) return;
        waitingRefresh = false;
        RefreshLabel();
    }

    /// <summary>Finds what shows the text and sets <see cref="isInitialized"/>; until then each refresh tries again.</summary>
    protected virtual void Init() => isInitialized = true;

    protected virtual string PostProcessText(string text) => text;
}
