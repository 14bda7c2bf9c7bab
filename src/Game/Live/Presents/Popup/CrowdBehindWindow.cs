namespace BrindleCove.Game.Live.Presents.Popup;

/// <summary>They pop up behind the window, one after the other.</summary>
public sealed class CrowdBehindWindow : Component
{
    private const float Below = 320;
    private const float Seconds = 0.4f;
    private const float SecondsBetween = 0.1f;

    public IReadOnlyList<Image> People { get; set; } = []; // set by the template, from left to right

    protected override void OnStart()
    {
        for (var i = 0; i < People.Count; i++)
        {
            var somebody = People[i].RectTransform;
            var place = somebody.AnchoredPosition;
            somebody.AnchoredPosition = place - new Vector2(0, Below);
            somebody.AnchorTo(place, Seconds).Eased(Ease.OutBack).After(SecondsBetween * (i + 1)).On(somebody);
        }
    }
}
