namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Knows whether the texts and the font of a language are on this machine.</summary>
public interface IDownloadChecker : IService
{
    bool IsDownloadRequired(string languageCode);
}
