using System.Collections;

namespace BrindleCove.Framework.Data;

/// <summary>Can begin its part of the game anew, for the staff's tools.</summary>
public interface IDataResettable
{
    /// <summary>Forgets the player's progress and saves; may take some frames.</summary>
    IEnumerator ResetData();
}
