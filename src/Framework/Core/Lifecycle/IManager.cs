namespace BrindleCove.Framework.Core.Lifecycle;

public interface IManager
{
    /// <summary>Hands the manager's state to the save. Before it is Ready nothing happens; only the save itself throws then.</summary>
    void Save();
}
