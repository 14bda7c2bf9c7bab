namespace BrindleCove.Framework.Core.Lifecycle;

public interface IManager
{
    /// <summary>Hands the manager's state to the save, if the manager is Ready.</summary>
    void Save();
}
