/*
 * Lets the player choose a face and type a name, and hands both to IProfileManager when they
 * accept. OnStart fills the name field and the level, wires the buttons and builds the list of
 * faces through InitAvatars. A tap on an owned face goes through OnCellClicked to
 * OnAvatarSelected, which only moves the index in the shared _context; OnAcceptButtonClicked reads
 * that index later. The index is a position in _profileAvatarViewData, so the order of that list
 * must not change while the popup is open.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Company;
using BrindleCove.Game.Economy.Levels;

namespace BrindleCove.Game.Company.Profile;

/// <summary>The player's name and face. Nothing holds before they accept.</summary>
public sealed class ProfileEditPopup : GamePopup<ProfileEditPopupData>
{
    /// <summary>
    /// Position 0 holds the Facebook face that InitAvatars puts in front, so the faces from the
    /// table begin at 1.
    /// </summary>
    private const int FirstOfCatalogue = 1;
    private const float SELECT_JUMP_DURATION = 0.07f;

    [Inject] private readonly IProfileManager _profileManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private readonly List<ProfileAvatarViewData> _profileAvatarViewData = [];
    private readonly ProfileAvatarViewContext _context = new();

    public VelButton EditButton { get; set; } = null!; // all of these are set by the template
    public NameForm Name { get; set; } = null!;
    public VirtualList<ProfileAvatarViewData, ProfileAvatarViewContext> EditProfileScrollView { get; set; } = null!;
    public Image ChosenFace { get; set; } = null!;
    public Label LevelText { get; set; } = null!;
    public BubbleInfoComponent Bubble { get; set; } = null!;

    public override void OnOutsideClick() => PopupManager.Hide(this);

    /// <summary>
    /// The callback runs on each closing, accepted or not: a caller can refresh what it shows, but
    /// can't take it as a sign that something was saved.
    /// </summary>
    public override void OnClose()
    {
        base.OnClose();
        TellIfNameIsLost();
        Data.Callback?.Invoke();
    }

    /// <summary>It holds once they accept.</summary>
    /// <exception cref="InvalidOperationException">There is no such face.</exception>
    public void OnAvatarSelected(int index)
    {
        if (index >= _profileAvatarViewData.Count)
            throw new InvalidOperationException(
                $"Selected index {index} is bigger than size of profile avatar itemViews {_profileAvatarViewData.Count}");
        // The index has to move first: the list of items stays the same, and setting it again is
        // what lets the cells show the new choice.
        _context.SelectedIndex = index;
        EditProfileScrollView.SetItems(_profileAvatarViewData);
        _profileManager.SetImageSprite(ChosenFace, _profileAvatarViewData[index].AvatarInfo.Type);
    }

    protected override void OnStart()
    {
        // Whoever still has the default name gets an empty field, since what is stored for them is
        // a text key; its readable form stands there as the placeholder.
        Name.Field.Text = _profileManager.ShouldChangeName() ? "" : _profileManager.GetUsername();
        Name.Field.Placeholder = _profileManager.GetShownName();
        // Comes before InitAvatars, as it also puts the faces for the current level into the
        // inventory.
        ShowLevel();
        Name.Field.Submitted.Add(_ => OnAcceptButtonClicked());
        AcceptButton!.Clicked.Add(OnAcceptButtonClicked);
        EditButton.Clicked.Add(Name.Field.Focus);
        if (Data.IsForName) Name.FocusIn(this);
        InitAvatars();
        Listen<LevelChangedSignal>(() =>
        {
            // Gives the newly opened faces first, so that the cells set afterwards meet them as
            // owned.
            ShowLevel();
            EditProfileScrollView.SetItems(_profileAvatarViewData);
        });
    }

    /// <summary>It may open faces, too.</summary>
    private void ShowLevel()
    {
        _profileManager.GiveMissingAvatars();
        LevelText.Text = _levelManager.GetLevel().ToString(CultureInfo.InvariantCulture);
    }

    private void InitAvatars()
    {
        _profileAvatarViewData.Add(new(new ProfileAvatarInfo
        {
            Type = _profileManager.GetFacebookAvatarType(),
            Name = "profile.incognito.name",
            Description = "profile.incognito.info",
        }));
        _profileAvatarViewData.AddRange(_profileManager.GetAllAvatarInfoList().Select(avatar => new ProfileAvatarViewData(avatar)));
        var worn = _profileAvatarViewData.FindIndex(avatar => avatar.AvatarInfo.Type == _profileManager.GetAvatarType());
        _context.OnCellClicked = OnCellClicked;
        EditProfileScrollView.Context = _context;
        EditProfileScrollView.Changed.Add(_ => Bubble.Hide()); // it speaks of a face that moves away
        // FindIndex gives -1 when the worn type is not in the list. Then the first face of the
        // table is chosen or, if the table is empty, the Facebook face: with a single entry
        // Math.Min(1, 0) gives 0.
        OnAvatarSelected(worn < 0 ? Math.Min(FirstOfCatalogue, _profileAvatarViewData.Count - 1) : worn);
        EditProfileScrollView.JumpTo(_context.SelectedIndex, 0.5f);
    }

    /// <summary>One that is still locked tells from which level on it can be had. So does a second tap on the chosen one.</summary>
    private void OnCellClicked(int index)
    {
        var isOwned = _profileManager.IsAvatarBought(_profileAvatarViewData[index].AvatarInfo.Type);
        // Has to be worked out before OnAvatarSelected moves the index; afterwards each tap on an
        // owned face would look like a second tap on the chosen one.
        var tells = !isOwned || index == _context.SelectedIndex;
        if (isOwned) OnAvatarSelected(index);
        // The bubble is left to the callback of the scroll: shown earlier, it would be hidden
        // again by the Changed handler while the list moves.
        EditProfileScrollView.ScrollTo(index, SELECT_JUMP_DURATION, Ease.OutCubic, 0.5f, tells ? () => ShowBubble(index) : null);
    }

    private void ShowBubble(int index)
    {
        // A virtual list need not have a cell for each index, and without one there is no place to
        // show the bubble at.
        if (EditProfileScrollView.CellOf(index) is not { } cell) return;
        var text = GetBubleInfoText(_profileAvatarViewData[index].AvatarInfo);
        Bubble.Show(cell.Transform.ToWorld(new(0, cell.RectTransform.Rect.YMax, 0)), text);
    }

    /// <summary>
    /// A face with requirement 0 gets no second line. One with 5 gets the unlock text, in which
    /// "level" is replaced by 5.
    /// </summary>
    private static BubbleTextLocalizations GetBubleInfoText(ProfileAvatarInfo avatar) => new(
        avatar.Name,
        InfoKey: avatar.Description,
        SubInfoKey: avatar.LevelRequirement == 0 ? null : "avatar.unlock.level",
        SubInfoReplacements: ["level", avatar.LevelRequirement.ToString(CultureInfo.InvariantCulture)]);

    private void OnAcceptButtonClicked()
    {
        // Whoever has no name yet may choose a face all the same.
        var isNameless = Name.Field.Text == "" && _profileManager.ShouldChangeName();
        // A refused name keeps the popup open and leaves the face unchanged as well, since
        // ChangeAvatar comes after it. An empty field is let through only while the stored name is
        // the default; somebody who clears a real name still has to pass Name.Accept.
        if (!isNameless && !Name.Accept()) return;
        _profileManager.ChangeAvatar(_profileAvatarViewData[_context.SelectedIndex].AvatarInfo.Type);
        PopupManager.Hide(this);
    }

    /// <summary>Many think that a click beside the window will do.</summary>
    private void TellIfNameIsLost()
    {
        // Success needs a valid name that differs from the stored one, so an empty field, or a
        // name that is already stored, brings up no tooltip.
        if (UsernameValidityChecker.IsUsernameValid(Name.Typed, _profileManager.GetUsername()) == UsernameValidityResponseType.Success)
            _tooltip.AnimateShow("profile.name.lost");
    }
}

/// <summary>
/// The name given to the base is the one under which ProfileTemplates registers the layout, so the
/// two have to stay equal.
/// </summary>
public sealed class ProfileEditPopupData(Action? callback = null, bool isForName = false) : PopupData(nameof(ProfileEditPopup), callback)
{
    /// <summary>The player has come to write their name, and needn't click the field first.</summary>
    public bool IsForName { get; } = isForName;
}
