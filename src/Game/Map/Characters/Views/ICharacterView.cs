using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Map.Characters.Views;

/// <summary>How one character stands on the map: where they look, and what they are drawn over.</summary>
public interface ICharacterView
{
    /// <summary>Not while a window or a scene hides them, or while they jump to a far place.</summary>
    bool IsVisible { get; }

    void Init(CharacterModel model);
    void OnCharacterFacingChange(CharacterFacingChangeSignal signal);
    void OnCharacterModelPositionChanged(CharacterModelPositionChangedSignal signal);
    void OnMapItemSortingsRefreshedSignal(MapItemSortingsRefreshedSignal signal);
    void OnCharacterMoveEnded(CharacterMoveEndedSignal signal);

    /// <summary>Puts them into the order of drawing.</summary>
    void Refresh();
}
