using System.Globalization;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange;

/// <summary>The text that names an item in save records.</summary>
public static class ExchangeKeyGenerator
{
    public static string Generate(ExchangeData exchange) => Generate(exchange.Type, exchange.SubType);

    public static string Generate(int type, int subType) => string.Create(CultureInfo.InvariantCulture, $"{type}_{subType}");
}
