namespace BrindleCove.Tools.Cheats.Arguments;

/// <summary>Whom an entry is for.</summary>
public enum CheatForDepartment
{
    General,
    Dev,
}
