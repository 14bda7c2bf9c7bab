using BrindleCove.Game.Common.Access;

namespace BrindleCove.Tools.Cheats.Access;

/// <summary>Knows every entry. One that exists is listed: nobody has to sign it in.</summary>
public sealed class CheatList
{
    [Inject] private readonly CheatAccessController _accessController = null!;

    private List<BaseCheat>? _cheatList;

    /// <summary>What this player may use: all, or none.</summary>
    public List<BaseCheat> GetCheatList() => _accessController.IsEligibleUser() ? [.. _cheatList ??= MakeAll()] : [];

    private static List<BaseCheat> MakeAll() =>
    [
        .. typeof(CheatList).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(BaseCheat)) && !type.IsAbstract)
            .Select(type => (BaseCheat)Activator.CreateInstance(type)!),
    ];
}
