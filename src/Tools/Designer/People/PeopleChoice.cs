namespace BrindleCove.Tools.Designer.People;

/// <summary>Who is looked at, and what he does, also after his drawings have changed.</summary>
public sealed class PeopleChoice
{
    public string Person { get; set; } = "Maren";
    public string Clip { get; set; } = "Idle";
}
