using BrindleCove.Game.Map.Cells;

namespace BrindleCove.Game.Story.Bubbles;

/// <summary>What is said at a place. The story goes on when it has been read.</summary>
public sealed class PositionSpeechBubbleUI : BaseSpeechBubbleUI
{
    public static Template<PositionSpeechBubbleUI> Template { get; } = new("PositionSpeechBubble", Build<PositionSpeechBubbleUI>);

    public void Init(string text, Vector2I position) => Open(TextOf(text), null, CellPlaces.CenterOf(position), isAwaited: true);

    public override void Despawn() => Template.Despawn(this);
}
