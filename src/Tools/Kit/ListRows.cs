namespace BrindleCove.Tools.Kit;

/// <summary>The rows of a list that is written anew whenever something has changed.</summary>
internal sealed class ListRows
{
    private readonly List<SceneObject> _rows = [];

    public void Clear()
    {
        foreach (var row in _rows) row.Destroy();
        _rows.Clear();
    }

    public void Add(ScrollView list, Func<Builder, Row> build) =>
        _rows.Add(new Template<Row>("Row", build).Create(list.Content).Object);
}
