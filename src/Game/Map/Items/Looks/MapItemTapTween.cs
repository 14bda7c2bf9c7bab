namespace BrindleCove.Game.Map.Items.Looks;

/// <summary>The little jump of an item that was tapped. It always starts from where the item rests.</summary>
internal sealed class MapItemTapTween(Transform item, TweenInfo info)
{
    private Tweener? _tweener;

    public void Play()
    {
        _tweener?.Kill(); // puts the item back
        var (scale, position) = (item.LocalScale, item.LocalPosition);
        _tweener = Tween.Value(0f, 1f, info.Duration, share =>
        {
            item.LocalScale = scale with { Y = scale.Y * info.Scale.Evaluate(share) };
            item.LocalPosition = position + new Vector3(info.XPosition.Evaluate(share), info.YPosition.Evaluate(share), 0);
        }).Eased(Ease.Linear).On(item).OnKill(() => (item.LocalScale, item.LocalPosition) = (scale, position));
    }
}
