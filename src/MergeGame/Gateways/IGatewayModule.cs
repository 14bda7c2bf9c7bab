namespace BrindleCove.MergeGame.Gateways;

/// <summary>Something that the host does for the board. The board itself knows nothing of its host.</summary>
public interface IGatewayModule
{
    /// <summary>Before any service of the board starts, once for each type by which the module is found.</summary>
    void Initialize() { }

    /// <summary>The visit is over.</summary>
    void Destroy() { }
}
