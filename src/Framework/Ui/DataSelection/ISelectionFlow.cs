namespace BrindleCove.Framework.Ui.DataSelection;

/// <summary>Why the player has to choose, and what follows from it.</summary>
internal interface ISelectionFlow
{
    string TitleKey { get; }
    string DescriptionKey { get; }

    /// <summary>What the other copy is.</summary>
    string RemoteKey { get; }

    /// <summary>Values for the placeholders of both texts.</summary>
    string[] Replacements { get; }

    /// <summary>The player may leave without a choice.</summary>
    bool CanClose { get; }
    void Begin();
    void ChooseLocal();
    void ChooseRemote();

    /// <summary>The player wants to leave without a choice, with the close button or the Escape key.</summary>
    void Cancel();

    /// <summary>The window closes, with a choice or without.</summary>
    void End();
}
