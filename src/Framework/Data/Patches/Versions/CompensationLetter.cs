using System.Text.Json.Nodes;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Framework.Data.Saving;

namespace BrindleCove.Framework.Data.Patches.Versions;

/// <summary>
/// Puts a gift into the player's letter box before the game opens it. A patch may run again, for the other copy of the save or after a
/// failure, but the box lies beside the save. So the preferences know of the letter, even when it has been opened since.
/// </summary>
internal static class CompensationLetter
{
    private const int SupportMessage = 7;
    private const int New = 1;

    /// <exception cref="IOException">The letter can't be stored.</exception>
    public static void Write(Version patch, ExchangeData gift)
    {
        var player = Preferences.GetText(PlayerIdentity.PlayerIdKey);
        if (player.Length == 0) return; // nobody has played here yet

        var written = $"Patch.Letter.{patch}.{player}";
        if (Preferences.Has(written)) return;

        var file = PlayerFile.LettersOf(player);
        var box = JsonSupport.LoadFromPersistent(file, defaultObject: new JsonObject());
        if (box["msgs"] is not JsonArray letters) box["msgs"] = letters = [];
        var id = $"patch {patch}";
        if (!letters.Any(letter => (string?)letter?["MessageId"] == id))
        {
            letters.Add(new JsonObject
            {
                ["MessageId"] = id,
                ["MessageType"] = SupportMessage,
                ["State"] = New,
                ["MessageContext"] =
                    JsonSupport.Serialize(new JsonObject { ["rwl"] = new JsonArray(JsonNode.Parse(JsonSupport.Serialize(gift))) }),
            });
            if (!JsonSupport.Save(file, box)) throw new IOException($"The letter of patch {patch} can't be stored");
        }
        Preferences.Set(written, 1);
        Preferences.Flush();
    }
}
