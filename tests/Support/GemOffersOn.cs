using BrindleCove.Game.Economy.Gems;

namespace BrindleCove.Support;

/// <summary>For tests of what gems can shorten or replace: it is there only for players who have asked for it.</summary>
public static class GemOffersOn
{
    public static TestGame WelcomeGemOffers(this TestGame game)
    {
        game.Get<GemOffers>().AreOn = true;
        return game;
    }
}
