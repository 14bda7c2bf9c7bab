/*
 * Renders a bowed tone as a sum of sawtooth waves. AddPlayer adds one wave per player to a shared
 * buffer, each with its own phase, detuning and vibrato. Bow then filters the sum and adds the
 * wood's resonances, so the players share one body and one swell.
 */
using BrindleCove.ContentTools.Sounds.Signal;

namespace BrindleCove.ContentTools.Sounds.Instruments;

/// <summary>Three fiddlers who play softly and never quite alike: a warm bed for what is plucked and struck.</summary>
public static class Fiddles
{
    private const int Players = 3;
    private const double Release = 0.7;
    private static readonly (double Hertz, double Gain)[] Wood = [(290, 0.6), (460, 0.5), (1100, 0.3)];

    public static float[] Bow(Tone tone)
    {
        var sound = Tone.Silence(tone.Seconds + Release);
        for (var player = 0; player < Players; player++)
        {
            AddPlayer(sound, tone);
        }

        var wood = new Resonances(Wood, 2);
        var soften = new Filter(Math.Clamp(tone.Hertz * 5, 1500, 3200), 0.5);
        for (var i = 0; i < sound.Length; i++)
        {
            var bowed = soften.Low(sound[i]);
            var heard = bowed + wood.Heard(bowed);
            var second = i / (double)Tone.SampleRate;
            sound[i] = (float)(heard * Tone.Rising(second / tone.RiseOr(0.3)) * tone.Ending(second, Release));
        }
        return sound;
    }

    private static void AddPlayer(float[] sound, Tone tone)
    {
        // Detuning by up to 0.4 % is about 7 cents. Vibrato is held in turns per sample, so
        // multiplying it by i gives turns.
        var (turns, detune, vibrato) = (tone.Chance.NextDouble(), tone.Between(-0.004, 0.004), tone.Between(4.4, 5.8) / Tone.SampleRate);
        var step = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            if (i % 32 == 0)
            {
                step = tone.HertzAt(i / (double)Tone.SampleRate) / Tone.SampleRate
                    * (1 + detune + 0.004 * Math.Sin(2 * Math.PI * vibrato * i));
            }

            turns += step;
            // Keeps only the fraction, since Corner finds the jump by turns close to 0 or 1.
            turns -= (int)turns;
            sound[i] += (float)(2 * turns - 1 - Corner(turns, step));
        }
    }

    /// <summary>Rounds the jump where the string slips off the bow; a sharp one would hiss.</summary>
    private static double Corner(double turns, double step)
    {
        // With a step of 0.01, turns of 0 give -1 and turns just below 1 give nearly 1. Taken from
        // the saw's own -1 and 1, both sides of the jump meet at 0.
        if (turns < step)
        {
            var t = turns / step;
            return t + t - t * t - 1;
        }

        if (turns > 1 - step)
        {
            var t = (turns - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }
}
