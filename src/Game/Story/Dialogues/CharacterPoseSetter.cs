namespace BrindleCove.Game.Story.Dialogues;

/// <summary>
/// Shows somebody of the story in another window, as they look in dialogues. They come as soon as their picture is loaded.
/// </summary>
public sealed class CharacterPoseSetter : Component
{
    [Inject] private readonly DialogueSpeakerPrefabManager _dialogueSpeakerPrefabManager = null!;

    public string CharacterName { get; set; } = ""; // all are set by the template
    public string PoseName { get; set; } = "";

    /// <summary>They look to the right.</summary>
    public bool Flipped { get; set; }
    public RectTransform ContainerRT { get; set; } = null!;

    protected override void OnStart() => _dialogueSpeakerPrefabManager.InstantiatePlainPose(CharacterName, PoseName, Flipped, ContainerRT);
}

public static class CharacterPoseBuilder
{
    /// <summary>"Pella", "Happy", on a square of that size.</summary>
    public static CharacterPoseSetter Pose(this Builder b, Component parent, string character, string pose, float size)
    {
        var container = b.Group(parent, $"{character}_{pose}").Sized(size, size);
        var setter = container.Object.Add<CharacterPoseSetter>();
        (setter.CharacterName, setter.PoseName, setter.ContainerRT) = (character, pose, container);
        return setter;
    }
}
