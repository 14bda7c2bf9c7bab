/*
 * Plays the end of a game as one routine, which HeistPopup waits for before it brings the gift.
 * After a pause the cards that didn't win are destroyed one by one, then the backdrop darkens
 * while the winning ones fly to the middle. The pauses add up to 1.65 seconds, plus one frame for
 * each destroyed card.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>The end of a game: the other cards crumble, and the three that are alike fly together.</summary>
public sealed class HeistMatchAnimationController : Component
{
    public const float IconMoveDuration = 0.7f;

    private const float DestroyDuration = 0.25f;
    private const float SecondsToLook = 0.45f;
    /// <summary>
    /// Longer than DestroyDuration, so the last card has its 0.25 seconds before the winning ones
    /// fly.
    /// </summary>
    private const float SecondsToCrumble = 0.5f;

    [Inject] private readonly SoundManager _soundManager = null!;

    public Image BlackOut { get; set; } = null!; // set by the template

    public IEnumerator Play(IReadOnlyList<HeistUICardItem> allCards, IReadOnlyList<HeistUICardItem> matchedCards, Vector3 middle)
    {
        yield return Wait.Seconds(SecondsToLook);
        _soundManager.PlaySoundIfExists("heistCrumble");
        var others = allCards.Except(matchedCards).ToList();
        Chance.Looks.Shuffle(others);
        foreach (var card in others)
        {
            card.PlayDestroyVFX(DestroyDuration);
            yield return null;
        }

        yield return Wait.Seconds(SecondsToCrumble);
        _soundManager.PlaySoundIfExists("heistMatch");
        BlackOut.Object.SetActive(true);
        // Starts clear, so that the fade runs from 0 to half.
        BlackOut.Color = BlackOut.Color.WithAlpha(0);
        BlackOut.FadeTo(0.5f, IconMoveDuration);
        foreach (var card in matchedCards) card.FlyTo(middle, IconMoveDuration);
        yield return Wait.Seconds(IconMoveDuration);
    }
}
