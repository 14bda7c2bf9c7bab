using BrindleCove.Framework.Core.SceneObjects;

namespace BrindleCove.Framework.Ui.Widgets;

/// <summary>Turns the pages of a long list: a mark for each page, and arrows that go round.</summary>
public sealed class PaginationArea : Component
{
    /// <summary>Shown only where there is more than one page.</summary>
    public SceneObject Root { get; set; } = null!; // these three are set by the template
    public Template<PaginationMarker> MarkerTemplate { get; set; } = null!;
    public Transform ContentArea { get; set; } = null!;
    public Button? PreviousPageButton { get; set; }
    public Button? NextPageButton { get; set; }

    public int CollectionSize { get; private set; }

    /// <summary>The number of pages.</summary>
    public int MaxPageSize { get; private set; }
    public int PageItemCount { get; private set; } = 1;

    /// <summary>The present page, from 0.</summary>
    public int PageNumber { get; private set; }
    public Action<int>? OnPageChanged { get; private set; }

    /// <summary>Begins at the first page, without telling anybody.</summary>
    public void Init(int collectionSize, int pageItemCount, Action<int>? onPageChanged)
    {
        (CollectionSize, PageItemCount, OnPageChanged) = (collectionSize, pageItemCount, onPageChanged);
        MaxPageSize = (collectionSize + pageItemCount - 1) / pageItemCount;
        PageNumber = 0;
        Root.SetActive(MaxPageSize > 1);
        Refresh();
    }

    public void Refresh()
    {
        Clear();
        for (var page = 0; page < MaxPageSize; page++) MarkerTemplate.Create(ContentArea).SetSelected(page == PageNumber);
    }

    public int GetItemIndexInPage(int itemIndex) => itemIndex % PageItemCount;
    public int GetItemPageNumber(int itemIndex) => itemIndex / PageItemCount;
    public void SetPageToItemIndex(int itemIndex) => SetPage(GetItemPageNumber(itemIndex));

    /// <summary>The nearest page there is; an empty list has its first one.</summary>
    public void SetPage(int pageNumber)
    {
        PageNumber = Math.Max(0, Math.Min(pageNumber, MaxPageSize - 1));
        ChangePage();
    }

    public void ChangePage()
    {
        OnPageChanged?.Invoke(PageNumber);
        Refresh();
    }

    public void OnNextClicked() => Turn(PageNumber + 1 < MaxPageSize ? PageNumber + 1 : 0);
    public void OnPreviousClicked() => Turn(PageNumber > 0 ? PageNumber - 1 : MaxPageSize - 1);

    public void Clear() => ContentArea.RemoveChildren();

    public void DisableButtons() => SetInteractable(false);
    public void EnableButtons() => SetInteractable(true);

    protected override void OnStart()
    {
        PreviousPageButton?.Clicked.Add(OnPreviousClicked);
        NextPageButton?.Clicked.Add(OnNextClicked);
    }

    private void Turn(int page)
    {
        PageNumber = page;
        ChangePage();
    }

    private void SetInteractable(bool isInteractable)
    {
        if (PreviousPageButton != null) PreviousPageButton.Interactable = isInteractable;
        if (NextPageButton != null) NextPageButton.Interactable = isInteractable;
    }
}

/// <summary>Stands for one page; one of its two looks is shown.</summary>
public sealed class PaginationMarker : Component
{
    public SceneObject SelectedState { get; set; } = null!; // both are set by the template
    public SceneObject UnSelectedState { get; set; } = null!;

    public void SetSelected(bool isSelected)
    {
        SelectedState.SetActive(isSelected);
        UnSelectedState.SetActive(!isSelected);
    }
}
