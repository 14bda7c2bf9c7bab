namespace BrindleCove.Tools.Cheats;

/// <summary>Whom an entry is for.</summary>
public enum CheatForDepartment
{
    General,
    Dev,
}
