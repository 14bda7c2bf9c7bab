/*
 * Runs the searches behind the list of clans and shows their results. A search starts in
 * BeginSearch, which empties the list and gives out a number, and ends in OnSearchResult, which
 * drops the answer if a later search has begun. A name that finds nothing leads on to a random
 * search, whose clans appear under a headline. The cards in the list reach back through their
 * Context to ShowRequests when the player's join requests have changed.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Company.Clans.Popup.Notices;
using BrindleCove.Game.Company.Clans.Search;

namespace BrindleCove.Game.Company.Clans.Popup.Search;

/// <summary>Clans that the player could join. Where they search for a name in vain they are shown others.</summary>
public sealed class ClanJoinTab : Component
{
    [Inject] private readonly ClanSearch _clanSearch = null!;
    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _topTooltip = null!;

    /// <summary>
    /// The number of the latest search. If search 1 is still running when a name is submitted as
    /// search 2, the answer to 1 no longer matches and is ignored.
    /// </summary>
    private int _searchRequestIndex;

    public InputField SearchField { get; set; } = null!; // all of these are set by the template
    public VelButton SearchButton { get; set; } = null!;
    public VelButton RefreshButton { get; set; } = null!;
    public VelButton InfoButton { get; set; } = null!;
    public VirtualList<ClanEntry, ClanJoinTab> Scroll { get; set; } = null!;
    public SceneObject Loading { get; set; } = null!;

    /// <summary>Says that others are shown.</summary>
    public SceneObject RecommendedText { get; set; } = null!;

    /// <summary>Why there are none.</summary>
    public LocalizedLabelUI Remark { get; set; } = null!;

    /// <summary>Each card says whether the player has asked there. For a sixth request the first is taken back.</summary>
    public void ShowRequests()
    {
        // Setting the same items again makes the cards read the cached requests anew. This is
        // called when the backend answers, and the tab may be gone by then.
        if (this.IsAlive()) Scroll.SetItems(Scroll.Items);
    }

    protected override void OnCreate() => Scroll.Context = this;

    protected override void OnStart()
    {
        SearchField.Submitted.Add(_ => Refresh());
        SearchButton.Clicked.Add(Refresh);
        RefreshButton.Clicked.Add(() => SearchRandom(IncludeFriendOption.All));
        InfoButton.Clicked.Add(OnInfoClick);
        // The cards may be drawn before this answer comes, hence the second drawing in
        // ShowRequests.
        _clanManager.GetMyClanJoinRequests(_ => ShowRequests(), useCachedData: false);
        SearchRandom(IncludeFriendOption.NotFullOnly);
    }

    private void OnInfoClick() => _popupManager.Show<ClanGeneralInfoPopup>();

    private void Refresh()
    {
        // Spaces alone count as nothing: the hint appears, and the list stays as it is.
        var name = SearchField.Text.Trim(' ');
        if (name != "") SearchName(name);
        else SearchPassive();
    }

    /// <summary>There is nothing to search for: it says what could be.</summary>
    private void SearchPassive() =>
        _topTooltip.ShowAt(SearchField.RectTransform, _localizationManager.GetLocalizedString("clan.search.hint"));

    private void SearchRandom(IncludeFriendOption friends, bool noResultRecommends = false)
    {
        var requestIndex = BeginSearch();
        _clanSearch.FindAny(friends, clans => OnSearchResult(clans, requestIndex, noResultRecommends));
    }

    private void SearchName(string name)
    {
        var requestIndex = BeginSearch();
        _clanSearch.FindByName(name, clans =>
        {
            // A failure also gives no clans, but goes straight to the result, so that the player
            // reads about the connection instead of getting another search.
            if (clans.Count > 0 || _clanSearch.HasFailed) OnSearchResult(clans, requestIndex, noResultRecommends: false);
            else if (this.IsAlive() && requestIndex == _searchRequestIndex)
                SearchRandom(IncludeFriendOption.NotFullOnly, noResultRecommends: true);
        });
    }

    /// <summary>
    /// The refresh button stays disabled until OnSearchResult gets this number, so every way
    /// through a search has to end there or begin another one.
    /// </summary>
    private int BeginSearch()
    {
        Scroll.SetItems([]);
        Loading.SetActive(true);
        RefreshButton.Interactable = false;
        RecommendedText.SetActive(false);
        Remark.Object.SetActive(false);
        return ++_searchRequestIndex;
    }

    /// <summary>Only the latest search fills the list.</summary>
    private void OnSearchResult(IReadOnlyList<ClanEntry> clans, int requestIndex, bool noResultRecommends)
    {
        if (!this.IsAlive() || requestIndex != _searchRequestIndex) return;
        Loading.SetActive(false);
        RefreshButton.Interactable = true;
        // If even the random search finds nothing, there is no headline, only the remark.
        RecommendedText.SetActive(noResultRecommends && clans.Count > 0);
        Remark.Object.SetActive(clans.Count == 0);
        Remark.SetLocalizationTextKey(_clanSearch.HasFailed ? "clan.members.offline" : "clan.search.none");
        // Comes after the headline is switched, since it reads that. ActiveSelf is the headline's
        // own state and holds even while ClanEnterPopup shows the other tab.
        ClanSearchTemplates.MakeRoom(Scroll, RecommendedText.ActiveSelf);
        Scroll.SetItems(clans);
        Scroll.NormalizedPosition = Vector2.One;
    }
}
