using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>What a track does now.</summary>
/// <param name="Duration">Seconds until that changes.</param>
/// <param name="Token">What feeds the track; the amount says nothing.</param>
public sealed record CascadeStatusSignal(string FeatureType, string CascadeId, string TrackId, bool IsSleep, int Duration,
    ExchangeData Token);

/// <summary>
/// The time of a track is up, or the pause after it, unless a wrong clock has left the timer behind. It is also told when a whole cascade
/// begins or ends: then the TrackId is that of no track.
/// </summary>
public sealed record CascadePeriodEndedSignal(string CascadeId, string TrackId);

/// <summary>
/// A track begins, from nothing unless a clock that was wrong brings it back. Who waits for its end hears
/// <see cref="CascadeProgressModelRemovedSignal"/>, or <see cref="CascadeStatusSignal"/> when it falls asleep. One that sleeps is
/// announced, too: when somebody asks for it, and again right after what was made for them has been removed.
/// </summary>
/// <param name="Begun">See <see cref="CascadeProgressModel.Begun"/>.</param>
public sealed record CascadeProgressModelCreatedSignal(string CascadeId, string TrackId, long Begun);

/// <summary>A track is over, and what was reached on it counts no more, unless a clock that was wrong brings it back.</summary>
/// <param name="Begun">See <see cref="CascadeProgressModel.Begun"/>.</param>
public sealed record CascadeProgressModelRemovedSignal(string CascadeId, string TrackId, long Begun);

/// <summary>Some way further, but no stage finished.</summary>
public sealed record CascadeProgressUpdatedSignal(CascadeProgressModel Model, string FeatureType);

/// <summary>One or more stages were finished at once. Their rewards are booked.</summary>
public sealed record CascadeMultipleProgressEndedSignal(IReadOnlyList<CascadeProgressEndedInfo> CascadeProgressEndedSignals);

/// <param name="StageId">Counted from 1.</param>
/// <param name="TrackFullValue">What the stage asked for.</param>
/// <param name="Gifts">What it brings.</param>
public sealed record CascadeProgressEndedInfo(string CascadeId, string TrackId, int StageId, int TrackFullValue,
    IReadOnlyList<PromisedReward> Gifts);
