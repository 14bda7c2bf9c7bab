using System.Reflection;
using BrindleCove.Framework.Backend.Users;

namespace BrindleCove.Game.Common.Access;

/// <summary>Opens the makers' tools to those who work on the game.</summary>
public sealed class CheatAccessController : IAccessController, IInitializable
{
    private const string STAFF_VIEW_KEY = "StaffViewEnabled";

    [Inject(Id = "Allow Everyone")] private readonly bool _allowEveryone = false;
    [Inject] private readonly List<ICheatAccessHandler> _accessHandlers = [];
    [Inject] private readonly UserManager _userManager = null!;

    private Dictionary<string, ICheatAccessHandler> _accessHandlerByCheatType = [];

    /// <exception cref="ArgumentException">Two handlers guard the same type.</exception>
    /// <exception cref="InvalidOperationException">One doesn't say what it guards.</exception>
    public void Initialize() => _accessHandlerByCheatType = _accessHandlers.ToDictionary(
        handler => handler.GetType().GetCustomAttribute<CheatTypeAttribute>()?.Value
            ?? throw new InvalidOperationException($"{handler.GetType().Name} doesn't say what it guards"),
        StringComparer.Ordinal);

    /// <summary>A type that nobody guards is open to everybody who may use such tools at all.</summary>
    public bool IsCheatAllowed(string cheatType) =>
        IsEligibleUser() && (!_accessHandlerByCheatType.TryGetValue(cheatType, out var handler) || handler.CanAccess());

    public bool IsEligibleUser() => _allowEveryone || IsStaffUser();
    public bool IsStaffUser() => _userManager.IsReady() && _userManager.GetUserType() != UserType.Player;

    /// <summary>Makers see more than players, in windows and dialogues, while they have switched their view on.</summary>
    public bool ShowsStaffView() => IsCheatAllowed(CheatTypes.IN_GAME_OVERLAY) && IsStaffViewEnabled();
    public bool IsStaffViewEnabled() => Preferences.GetInt(STAFF_VIEW_KEY) == 1;
    public void EnableStaffView(bool isActivate) => Preferences.Set(STAFF_VIEW_KEY, isActivate ? 1 : 0);
}
