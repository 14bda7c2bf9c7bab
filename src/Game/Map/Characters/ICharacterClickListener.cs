namespace BrindleCove.Game.Map.Characters;

/// <summary>Answers when somebody is touched, as the speech bubbles do.</summary>
public interface ICharacterClickListener
{
    void OnCharacterClick(string characterName);
}
