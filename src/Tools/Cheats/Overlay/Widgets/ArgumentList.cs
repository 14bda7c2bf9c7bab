namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>The widgets of an entry's arguments, below one place.</summary>
internal sealed class ArgumentList(RectTransform place, ArgumentLook look)
{
    private SceneObject? _root;
    private List<IArgumentView> _argumentViews = [];

    /// <summary>Makes them anew. Who types goes on typing in the field of the same name.</summary>
    public void PopulateArgumentView(IEnumerable<CheatArgumentBase> arguments)
    {
        var typed = _argumentViews.OfType<Component>().FirstOrDefault(IsTyped)?.Object.Name;
        ClearAllArgumentView();
        (_root, _argumentViews) = ArgumentBuilders.Make(place, look, arguments);
        if (typed != null)
            _argumentViews.OfType<Component>().FirstOrDefault(view => view.Object.Name == typed)?.Object.GetBelow<InputField>()?.Focus();
    }

    /// <summary>The same widgets show what the arguments hold now.</summary>
    public void Refresh(bool alsoTyped = true)
    {
        foreach (var view in _argumentViews.ToArray())
            if (alsoTyped || !IsTyped((Component)view)) view.RefreshView();
    }

    public void ClearAllArgumentView()
    {
        _argumentViews = [];
        _root.Alive()?.Destroy();
        _root = null;
    }

    private static bool IsTyped(Component view) => view.Object.GetBelow<InputField>() is { IsFocused: true };
}
