using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Fetches the portraits of a dialogue before it begins.</summary>
public sealed class DialogueSpeakerPrefabManager : Manager
{
    private const string SharedKey = "TemplateCharacter";

    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;

    private readonly Dictionary<string, Dictionary<string, Template<DialogueImage>>> _prefabCache = new(StringComparer.Ordinal);
    private int _round;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    /// <summary>All others share one, and are nobody on the map.</summary>
    public static bool HasOwnFace(string characterName) => !characterName.Contains("Template", StringComparison.Ordinal);

    internal static string BundleOf(string characterName) => "dialogue-speaker-" + characterName.ToLowerInvariant();

    internal static string PictureOf(string characterName, string pose) => $"{characterName}_{pose}";

    /// <summary>Forgets those of the last dialogue. Calls back when all are there that there are.</summary>
    public void CachePrefabs(DialogueInfo dialogueInfo, Action onComplete)
    {
        ClearCache();
        var round = _round;
        var wanted = dialogueInfo.Speeches.SelectMany(speech => speech.GetSpeakers())
            .Where(speaker => _characterInfoManager.CharacterExists(speaker.CharacterId))
            .Select(speaker => (Key: KeyOf(speaker), speaker.Pose)).Distinct().ToList();
        var waiting = wanted.Count + 1;
        foreach (var (key, pose) in wanted)
        {
            LoadAsset<Sprite>(BundleOf(key), PictureOf(key, pose), sprite =>
            {
                if (round == _round && sprite != null) Keep(key, pose, sprite);
                CountDown();
            });
        }

        CountDown();

        void CountDown()
        {
            if (--waiting == 0) onComplete();
        }
    }

    /// <summary>None: they stay unseen. A pose of which there is no picture is replaced by another of theirs.</summary>
    public Template<DialogueImage>? GetPrefab(SpeakerInfo speakerInfo)
    {
        if (!_prefabCache.TryGetValue(KeyOf(speakerInfo), out var poses)) return null;
        return poses.GetValueOrDefault(speakerInfo.Pose) ?? poses.Values.FirstOrDefault();
    }

    /// <summary>One picture without marks or movements. Nothing happens if there is none.</summary>
    public void InstantiatePlainPose(string characterName, string poseName, bool isFlipped, RectTransform parent) =>
        LoadAsset<Sprite>(BundleOf(characterName), PictureOf(characterName, poseName), sprite =>
        {
            if (sprite != null && parent.IsAlive()) CharacterPoseUI.TemplateOf(sprite, parent.Rect.Height).Create(parent).Init(isFlipped);
        });

    /// <summary>Under whose name the pictures of somebody lie: passers-by share theirs.</summary>
    public static string KeyOf(string templateName) => HasOwnFace(templateName) ? templateName : SharedKey;

    public void ClearCache()
    {
        _round++;
        _prefabCache.Clear();
    }

    private string KeyOf(SpeakerInfo speaker) => KeyOf(_characterInfoManager.GetTemplateName(speaker.CharacterId));

    private void Keep(string key, string pose, Sprite sprite)
    {
        sprite.ReadAhead();
        if (!_prefabCache.TryGetValue(key, out var poses)) _prefabCache.Add(key, poses = new(StringComparer.Ordinal));
        poses.TryAdd(pose, DialogueImage.TemplateOf(sprite));
    }
}
