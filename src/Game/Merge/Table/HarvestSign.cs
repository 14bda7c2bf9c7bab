namespace BrindleCove.Game.Merge.Table;

/// <summary>Odda buys what is left over, whenever that may be. Only a mouse that rests on it learns the day.</summary>
public sealed class HarvestSign : Component, IMouseRest
{
    public SceneObject Words { get; set; } = null!; // both are set by the scene
    public CanvasGroup Day { get; set; } = null!;

    public void OnMouseRest() => Show(isDay: true);
    public void OnMouseLeave() => Show(isDay: false);

    /// <summary>The day is only faded: the bar decides whether there is one.</summary>
    public void Show(bool isDay)
    {
        Words.SetActive(!isDay);
        Day.Alpha = isDay ? 1 : 0;
    }
}
