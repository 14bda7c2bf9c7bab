/*
 * Judges whether a typed name may take the place of the current one. ProfileManager asks before it
 * changes the name, ProfileEditPopup when it closes.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Company;

namespace BrindleCove.Game.Company.Profile;

public enum UsernameValidityResponseType
{
    Success = 0,
    Empty = 1,
    Whitespace = 2,
    Reserved = 3,
    NoChange = 4,
}

/// <summary>What can be a name.</summary>
public static class UsernameValidityChecker
{
    /// <summary>How much of a name can be typed.</summary>
    public const int LongestName = 20;
    public const string DefaultName = WispCommonData.NoName;

    /// <summary>
    /// Entries must be in lower case, since a name is lowered before it is looked up.
    /// </summary>
    private static readonly HashSet<string> ForbiddenNames = ["velmora", "admin"];

    /// <summary>
    /// The first check that applies decides, so the default name is Reserved even for somebody who
    /// has it now. "Admin" is lowered to "admin" and is Reserved, too.
    /// </summary>
    public static UsernameValidityResponseType IsUsernameValid(string? username, string? currentUserName) =>
        string.IsNullOrEmpty(username) ? UsernameValidityResponseType.Empty
        : PlayersWords.IsBlank(username) ? UsernameValidityResponseType.Whitespace
        : username == DefaultName || ForbiddenNames.Contains(username.ToLowerInvariant()) ? UsernameValidityResponseType.Reserved
        : username == currentUserName ? UsernameValidityResponseType.NoChange
        : UsernameValidityResponseType.Success;
}
