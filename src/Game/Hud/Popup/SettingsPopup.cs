using BrindleCove.Framework.Program.Notifications;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Controls;
using BrindleCove.Framework.Ui.Haptics;
using BrindleCove.Framework.Ui.Notices;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Choice;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Story.Thanks;

namespace BrindleCove.Game.Hud.Popup;

/// <summary>What the player can set to their liking. Everything holds at once.</summary>
public sealed class SettingsPopup : GamePopup<SettingsPopupData>
{
    /// <summary>Whoever moves the volume of the effects hears how loud they are.</summary>
    private const float SecondsBetweenSamples = 0.15f;

    /// <summary>On its way to the left end the slider passes volumes that nobody hears.</summary>
    private const float LeastVolume = 0.2f;

    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly GemButtonManager _gemButtonManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject(Optional = true)] private readonly ShopDoor? _shopDoor = null; // none before the player has begun
    [Inject] private readonly CompanySwitch _companySwitch = null!;
    [Inject(Optional = true)] private readonly IClanArea? _clanArea = null; // nor this
    [Inject] private readonly NotificationManager _notificationManager = null!;
    [Inject] private readonly HapticFeedbackManager _hapticFeedbackManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly BackButtonHelper _backButtonHelper = null!;
    [Inject] private readonly List<ISettingsRow> _rows = [];

    private double _nextSample;
    private bool _wasFullScreen;

    public RectTransform Rows { get; set; } = null!; // all of these are set by the template
    public VelButton LanguageButton { get; set; } = null!;

    /// <summary>To those on whose work the game stands.</summary>
    public VelButton ThanksButton { get; set; } = null!;
    public VelButton QuitButton { get; set; } = null!;
    public SettingsToggle SoundToggle { get; set; } = null!;
    public Slider SoundSlider { get; set; } = null!;
    public SettingsToggle MusicToggle { get; set; } = null!;
    public Slider MusicSlider { get; set; } = null!;
    public SettingsToggle NotificationsToggle { get; set; } = null!;
    public SettingsToggle VibrationToggle { get; set; } = null!;
    public SettingsToggle FullScreenToggle { get; set; } = null!;
    public SettingsToggle GemSpendToggle { get; set; } = null!;
    public SettingsToggle GemOffersToggle { get; set; } = null!;

    /// <summary>Nobody has to think about gems before somebody has told them what they are for.</summary>
    public IReadOnlyList<SceneObject> GemRows { get; set; } = [];

    public SettingsToggle CompanyToggle { get; set; } = null!;

    /// <summary>It comes when there is something to switch.</summary>
    public SceneObject CompanyRow { get; set; } = null!;

    /// <summary>Left out where nobody can be reminded.</summary>
    public SceneObject NotificationsRow { get; set; } = null!;

    /// <summary>Left out where nothing can vibrate.</summary>
    public SceneObject VibrationRow { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        LogManager.LogAction(LogConstants.SETTINGS_OPEN);
        foreach (var row in _rows) row.AddTo(Rows).Transform.MoveToBack();
        LanguageButton.Clicked.Add(() => PopupManager.Show<LanguageSelectPopup>());
        ThanksButton.Clicked.Add(() => PopupManager.Show<ThanksPopup>());
        QuitButton.Clicked.Add(_backButtonHelper.AskWhetherToQuit);
        Bind(SoundToggle, SoundSlider, _soundManager.SoundEnable, () => _soundManager.SoundVolume,
            volume => _soundManager.SoundVolume = volume, isOn =>
        {
            LogManager.LogAction(isOn ? LogConstants.SETTINGS_SOUND_ON : LogConstants.SETTINGS_SOUND_OFF);
            _soundManager.SoundEnable = isOn;
        });
        SoundSlider.Changed.Add(PlaySample);
        Bind(MusicToggle, MusicSlider, _soundManager.MusicEnable, () => _soundManager.MusicVolume,
            volume => _soundManager.MusicVolume = volume, isOn =>
        {
            LogManager.LogAction(isOn ? LogConstants.SETTINGS_MUSIC_ON : LogConstants.SETTINGS_MUSIC_OFF);
            _soundManager.MusicEnable = isOn;
        });
        VibrationRow.SetActive(_hapticFeedbackManager.HapticAvailable);
        Bind(VibrationToggle, _hapticFeedbackManager.HapticEnable, isOn =>
        {
            _hapticFeedbackManager.HapticEnable = isOn;
            if (isOn) _hapticFeedbackManager.PlayFeedback(HapticPreset.LightImpact);
        });
        NotificationsRow.SetActive(App.CanRemind);
        Bind(NotificationsToggle, _notificationManager.NotificationEnabled, ChangeNotifications);
        _wasFullScreen = Screen.FullScreen;
        Bind(FullScreenToggle, _wasFullScreen, ChangeFullScreen);
        Bind(GemSpendToggle, _gemButtonManager.GemConfirmationEnabled, isOn => _gemButtonManager.GemConfirmationEnabled = isOn);
        foreach (var row in GemRows) row.SetActive(_gemOffers.HaveSettings(_shopDoor));
        Bind(GemOffersToggle, _gemOffers.AreOn, ChangeGemOffers);
        var isCompanyNear = _clanArea?.IsCompanyNear == true;
        CompanyRow.SetActive(isCompanyNear);
        Bind(CompanyToggle, isCompanyNear && _companySwitch.IsOn, ChangeCompany); // before the game nobody knows whose wish it would be
    }

    /// <summary>A key of the window switches it, too.</summary>
    protected override void OnUpdate()
    {
        if (_wasFullScreen == Screen.FullScreen) return;
        _wasFullScreen = !_wasFullScreen;
        FullScreenToggle.EnableToggle(_wasFullScreen);
    }

    private void PlaySample(float volume)
    {
        if (Time.UnscaledNow < _nextSample) return;
        _nextSample = Time.UnscaledNow + SecondsBetweenSamples;
        _soundManager.PlaySoundIfExists(ButtonBuilders.TapSound);
    }

    private void ChangeFullScreen(bool isOn)
    {
        Screen.FullScreen = isOn;
        if (isOn && !Screen.FullScreen) FullScreenToggle.EnableToggle(false); // not every desktop can do it
    }

    private void ChangeNotifications(bool isOn)
    {
        _notificationManager.NotificationEnabled = isOn;
        Say(NotificationsToggle, isOn ? "ui.popup.notification.enabled" : "ui.popup.notification.disabled");
    }

    private void ChangeGemOffers(bool isOn)
    {
        _gemOffers.AreOn = isOn;
        Say(GemOffersToggle, isOn ? "ui.popup.settings.gemoffers.on" : "ui.popup.settings.gemoffers.off");
    }

    private void ChangeCompany(bool isOn)
    {
        _companySwitch.IsOn = isOn;
        Say(CompanyToggle, isOn ? "ui.popup.settings.company.on" : "ui.popup.settings.company.off");
    }

    private void Say(SettingsToggle row, string key) => _tooltip.SayBeside(row, _localizationManager.GetLocalizedString(key));

    /// <summary>
    /// The left end of the slider means off, too. Whoever switches on again finds the volume that they had, or, if they used the slider for
    /// it, at least a low one.
    /// </summary>
    private static void Bind(SettingsToggle toggle, Slider slider, bool isOn, Func<float> getVolume, Action<float> setVolume,
        Action<bool> change)
    {
        slider.SetQuietly(isOn ? getVolume() : 0);
        slider.Changed.Add(volume =>
        {
            if (volume > 0) setVolume(volume);
            if (toggle.IsToggleEnabled() == volume > 0) return;
            toggle.EnableToggle(volume > 0);
            change(volume > 0);
            if (volume == 0) setVolume(Math.Max(getVolume(), LeastVolume)); // nobody hears it now
        });
        Bind(toggle, isOn, isOnNow =>
        {
            slider.SetQuietly(isOnNow ? getVolume() : 0);
            change(isOnNow);
        });
    }

    private static void Bind(SettingsToggle toggle, bool isOn, Action<bool> change)
    {
        toggle.Initialize();
        toggle.EnableToggle(isOn);
        toggle.RegisterOnClick(() => change(toggle.IsToggleEnabled()));
    }
}

public sealed class SettingsPopupData() : PopupData(nameof(SettingsPopup));
