/*
 * Looks up a culture by its code, and gives the default language's when the lookup throws
 * CultureNotFoundException.
 */
using System.Globalization;

namespace BrindleCove.Framework.Core.Texts;

public static class CultureInfoExtensions
{
    /// <summary>English for a code that no culture has.</summary>
    public static CultureInfo TryGetCultureInfo(string code)
    {
        try
        {
            // Without predefinedOnly, a made-up code could yield a culture instead of the
            // exception.
            return CultureInfo.GetCultureInfo(code, predefinedOnly: true);
        }
        catch (CultureNotFoundException)
        {
            return CultureInfo.GetCultureInfo(LanguageCodeMapper.DefaultLanguageCode);
        }
    }
}
