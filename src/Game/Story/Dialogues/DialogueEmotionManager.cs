namespace BrindleCove.Game.Story.Dialogues;

/// <summary>Puts marks of joy and worry beside the people who speak.</summary>
public sealed class DialogueEmotionManager
{
    [Inject] private readonly EmojiSpriteProvider _emojiSpriteProvider = null!;

    /// <summary>Fetches all marks of a dialogue, so that none comes late.</summary>
    public void CachePrefabs(DialogueInfo dialogueInfo, Action cachingCompleteCallback)
    {
        var emotions = dialogueInfo.Speeches.SelectMany(speech => speech.GetSpeakers()).Select(speaker => speaker.Emotion)
            .Where(emotion => emotion != "").Distinct().ToList();
        var waiting = emotions.Count + 1;
        foreach (var emotion in emotions) _emojiSpriteProvider.CacheSprite(emotion, CountDown);
        CountDown();

        void CountDown()
        {
            if (--waiting == 0) cachingCompleteCallback();
        }
    }

    public EmotionBase CreateEmotion(string emotionName, Transform emotionBaseTransform)
    {
        var mark = EmotionBase.Template.Create(emotionBaseTransform);
        mark.Init(emotionName);
        _emojiSpriteProvider.SetSprite(mark.GetImage(), emotionName);
        return mark;
    }
}
