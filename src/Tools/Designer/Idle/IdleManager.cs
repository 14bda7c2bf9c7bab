using System.Collections;
using BrindleCove.Framework.Data;

namespace BrindleCove.Tools.Designer.Idle;

/// <summary>
/// Stands in for a service of the game at the desk, where nobody plays, and no save, price or clock counts. It is always ready,
/// says whatever lets the others go on, mostly no, nothing or 0, and changes nothing.
/// </summary>
public abstract class IdleManager : Manager, IDataResettable
{
    protected override bool IsUseAssetLoader => false;

    public IEnumerator ResetData()
    {
        yield break;
    }
}
