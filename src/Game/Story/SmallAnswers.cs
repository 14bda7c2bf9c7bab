using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Dialogues;

namespace BrindleCove.Game.Story;

/// <summary>What has just happened is answered at once by a small sound, since what is festive may come later.</summary>
public sealed class SmallAnswers : IInitializable
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    public void Initialize()
    {
        _signalBus.Subscribe<AnyStoryQuestFinishedSignal>(_ => _soundManager.PlaySoundIfExists(MomentSounds.TickSound));
        _signalBus.Subscribe<DialogueSpeechChangedSignal>(_ => _soundManager.PlaySoundIfExists("talkBegin"));
        _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(signal =>
        {
            if (signal.IsCompletelyRemoved) _soundManager.PlaySoundOnceAFrame("placeFree"); // an explosion clears many
        });
    }
}
