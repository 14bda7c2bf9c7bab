/*
 * Holds the inputs that describe a clan, shared by ClanCreateTab and ClanEditPopup. The owner
 * calls Show to fill it, IsInputsValid before saving, and CreateClanRequest to read the result;
 * the form itself sends nothing. Texts and emblem live in their controls, while entry rule and
 * level live in two fields that ShowChoices puts on the screen after each change. The emblem is
 * chosen in its own popup, which returns it through SetEmblem.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Clans;
using BrindleCove.Framework.Backend.Services.ClanService;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Company.Clans.Emblems;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <summary>What a clan is like: name, words, emblem, and who may join. The same for a new one and for one that changes.</summary>
public sealed class ClanForm : Component, IClanEmblemSettable
{
    private const float PaleAlpha = 0.35f;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    private bool _isInvitationOnly;
    /// <summary>
    /// The level asked of new members. ChangeLevel does not check its range; that is kept by hiding
    /// the arrow that would leave it.
    /// </summary>
    private int _clanDataMinLevel;

    public InputField NameInputField { get; set; } = null!; // all of these are set by the builder
    public InputField DescriptionInputField { get; set; } = null!;
    public Image LockIcon { get; set; } = null!;
    public LocalizedLabelUI ClanInvitationText { get; set; } = null!;
    public VelButton InvitationChangeButton1 { get; set; } = null!;
    public VelButton InvitationChangeButton2 { get; set; } = null!;
    public Label MinLevelText { get; set; } = null!;
    public VelButton LevelDecreaseButton { get; set; } = null!;
    public VelButton LevelIncreaseButton { get; set; } = null!;
    public ClanEmblem ClanEmblem { get; set; } = null!;
    public VelButton EditEmblemButton { get; set; } = null!;

    /// <summary>From which on there are clans, or less for somebody who has had them since they opened earlier.</summary>
    private int LowestLevel => Math.Min(_clanManager.GetClanMinLevel(), _levelManager.GetLevel());

    /// <param name="clan">None for a new one.</param>
    public void Show(ClanData? clan)
    {
        // Filled quietly, so that setting the first text does not count as typing by the player.
        NameInputField.SetQuietly(clan?.Name ?? "");
        DescriptionInputField.SetQuietly(clan?.Description ?? "");
        ClanEmblem.SetData(clan?.GetEmblem<ClanEmblemData>() ?? ClanEmblemData.CreateRandom());
        // No clan, or any method other than ByRequest, is shown as open.
        _isInvitationOnly = clan?.JoinMethod == ClanJoinMethods.ByRequest;
        // A stored level of 0 or less counts as none and becomes LowestLevel. If clans begin at
        // level 20 and the player is at 12, that is 12.
        _clanDataMinLevel = clan is { RequiredLevel: > 0 } ? clan.RequiredLevel : LowestLevel;
        ShowChoices();
    }

    /// <summary>
    /// Changes only what the form shows. The clan gets the emblem when its owner next sends
    /// CreateClanRequest.
    /// </summary>
    public void SetEmblem(ClanEmblemData emblem) => ClanEmblem.SetData(emblem);

    /// <summary>A clan needs a name. If it has none the field says so.</summary>
    public bool IsInputsValid()
    {
        // The trimmed text is written back to the field, so checking also changes it.
        // CreateClanRequest and the price check in ClanEditPopup count on that.
        NameInputField.Text = NameInputField.Text.Trim();
        if (!PlayersWords.IsBlank(NameInputField.Text)) return true;
        PlayInputNotValidTween();
        return false;
    }

    /// <summary>
    /// Country and language come from the player and not from the form, so saving an edited clan
    /// writes the present ones. The country stays null if there is no user data.
    /// </summary>
    public ClanUpdate CreateClanRequest() => new()
    {
        name = NameInputField.Text,
        description = DescriptionInputField.Text,
        howToJoin = GetJoinMethod().ToClanJoinString(),
        country = _userManager.GetUserApp()?.cntc,
        language = _localizationManager.ActiveLanguage,
        emblem = ClanEmblem.GetEmblemData().Serialize(),
        requirements = GetRequirements(),
    };

    protected override void OnStart()
    {
        InvitationChangeButton1.Clicked.Add(ChangeClanInvitationState);
        InvitationChangeButton2.Clicked.Add(ChangeClanInvitationState);
        LevelDecreaseButton.Clicked.Add(() => ChangeLevel(-1));
        LevelIncreaseButton.Clicked.Add(() => ChangeLevel(1));
        EditEmblemButton.Clicked.Add(EditEmblem);
    }

    /// <summary>
    /// The form passes itself as owner, and the popup calls SetEmblem on it only if the player
    /// accepts.
    /// </summary>
    private void EditEmblem() => _popupManager.Show(new ClanEmblemEditPopupData(ClanEmblem.GetEmblemData(), this));

    /// <summary>
    /// There are two choices, so both arrows do the same and go round.
    /// </summary>
    private void ChangeClanInvitationState()
    {
        _isInvitationOnly = !_isInvitationOnly;
        ShowChoices();
    }

    private void ChangeLevel(int by)
    {
        _clanDataMinLevel += by;
        ShowChoices();
    }

    private void ShowChoices()
    {
        ClanInvitationText.SetLocalizationTextKey(_isInvitationOnly ? ClanConstants.PRIVATE_CLAN_KEY : ClanConstants.PUBLIC_CLAN_KEY);
        LockIcon.Color = Color.White.WithAlpha(_isInvitationOnly ? 1 : PaleAlpha);
        CheckButtonStates();
        UpdateNumberTexts();
    }

    /// <summary>Nobody asks others for more than they have reached themselves.</summary>
    private void CheckButtonStates()
    {
        // With a lowest level of 12 and the player at 30, 12 shows only the upper arrow and 30
        // only the lower. If both limits are equal, neither shows. A stored level above the
        // player's own can only be lowered.
        LevelDecreaseButton.Object.SetActive(_clanDataMinLevel > LowestLevel);
        LevelIncreaseButton.Object.SetActive(_clanDataMinLevel < _levelManager.GetLevel());
    }

    /// <summary>
    /// Shows the number alike in each language, without regional signs.
    /// </summary>
    private void UpdateNumberTexts() => MinLevelText.Text = _clanDataMinLevel.ToString(CultureInfo.InvariantCulture);

    private ClanJoinMethods GetJoinMethod() => _isInvitationOnly ? ClanJoinMethods.ByRequest : ClanJoinMethods.Open;
    private Dictionary<string, int> GetRequirements() => new() { [ClanRequirementType.Level.ToRequirementString()] = _clanDataMinLevel };

    private void PlayInputNotValidTween() =>
        _topTooltip.ShowAt(NameInputField.RectTransform, _localizationManager.GetLocalizedString("clan.create.hint"));
}
