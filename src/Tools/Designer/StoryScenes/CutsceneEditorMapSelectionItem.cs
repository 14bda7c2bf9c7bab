namespace BrindleCove.Tools.Designer.StoryScenes;

/// <summary>An island in the list of those whose scenes one can write.</summary>
public sealed class CutsceneEditorMapSelectionItem : Component
{
    private string _mapIndex = "";

    public Button Button { get; set; } = null!; // both are set by the scene
    public Label Text { get; set; } = null!;

    /// <param name="picture">None: the journey has no picture of it.</param>
    internal static CutsceneEditorMapSelectionItem AddTo(Builder b, Row row, Sprite? picture)
    {
        var card = b.Card(row, 408, 292);
        if (picture != null) b.Picture(card, picture, 184).CenteredAt(Align.UpperCenter, 0, -116);
        var item = card.Object.Add<CutsceneEditorMapSelectionItem>();
        item.Text = b.Label(card, TextStyle.Heading.Sized(32).OneLine, "", 380, 46).At(Align.LowerCenter, 0, 20);
        item.Button = card.Object.Add<Button>();
        return item;
    }

    /// <param name="mapIndex">The island.</param>
    /// <param name="onClick">Gets it.</param>
    public void Init(string mapIndex, Action<string> onClick)
    {
        (_mapIndex, Text.Text) = (mapIndex, mapIndex);
        this.Named("Island" + mapIndex);
        Button.Clicked.Add(() => onClick(_mapIndex));
    }
}
