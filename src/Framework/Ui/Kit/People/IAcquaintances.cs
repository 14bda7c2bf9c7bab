namespace BrindleCove.Framework.Ui.Kit.People;

/// <summary>Whom the player has met so far. Nobody else may look out of a window, buy or speak, or the story contradicts itself.</summary>
public interface IAcquaintances
{
    /// <param name="person">By their name, or by one of their pictures: "iris-happy".</param>
    bool HaveMet(string person);
}
