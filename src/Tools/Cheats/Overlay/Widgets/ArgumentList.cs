namespace BrindleCove.Tools.Cheats.Overlay.Widgets;

/// <summary>The widgets of an entry's arguments, below one place.</summary>
internal sealed class ArgumentList(RectTransform place, ArgumentLook look)
{
    private SceneObject? _root;
    private List<IArgumentView> _views = [];

    /// <summary>Makes them anew. Who types goes on typing in the field of the same name.</summary>
    public void Show(IEnumerable<CheatArgumentBase> arguments)
    {
        var typed = _views.OfType<Component>().FirstOrDefault(IsTyped)?.Object.Name;
        Clear();
        (_root, _views) = ArgumentBuilders.Make(place, look, arguments);
        if (typed != null)
            _views.OfType<Component>().FirstOrDefault(view => view.Object.Name == typed)?.Object.GetBelow<InputField>()?.Focus();
    }

    /// <summary>The same widgets show what the arguments hold now.</summary>
    public void Refresh(bool alsoTyped = true)
    {
        foreach (var view in _views.ToArray())
            if (alsoTyped || !IsTyped((Component)view)) view.RefreshView();
    }

    public void Clear()
    {
        _views = [];
        _root.Alive()?.Destroy();
        _root = null;
    }

    private static bool IsTyped(Component view) => view.Object.GetBelow<InputField>() is { IsFocused: true };
}
