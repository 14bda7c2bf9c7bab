using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Decorations.Slots;

/// <summary>
/// The ring of a stand, which waits for something. Whatever else stands there would have it behind its back: then it is put away.
/// </summary>
/// <param name="stand">Drawn with its ring at first.</param>
/// <param name="bare">Its picture without.</param>
/// <param name="waitsFor">How the names of those begin that belong into the ring.</param>
public sealed class StandRing(SpriteRenderer stand, SpriteNameAtlasTuple bare, string waitsFor)
{
    private Sprite? _withRing;

    /// <param name="decoration">The name of what stands there. None: nothing.</param>
    /// <param name="sprites">Knows the pictures of the map.</param>
    public void MakeRoomFor(string? decoration, Func<SpriteNameAtlasTuple, Sprite?> sprites)
    {
        if (stand.Sprite != sprites(bare)) _withRing = stand.Sprite;
        var isBare = decoration?.StartsWith(waitsFor, StringComparison.Ordinal) == false;
        stand.Sprite = isBare ? sprites(bare) : _withRing;
    }
}
