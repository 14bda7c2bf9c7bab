/*
 * Turns an exception into named log fields, either in a new dictionary or in the caller's. An
 * ApiException gives its error code, message, content and data, any other exception its type,
 * message, stack trace and Data. Null adds nothing, so GetExtra then returns an empty dictionary.
 */
using BrindleCove.Framework.Backend.Client;

namespace BrindleCove.Framework.Core.Logging;

/// <summary>Describes an error as extra fields of a log record.</summary>
public static class ExceptionLogExtension
{
    public static Dictionary<string, object?> GetExtra(this Exception? exception) =>
        new Dictionary<string, object?>().AppendExceptionExtra(exception);

    /// <summary>Fields that are there already are replaced. Returns the same dictionary.</summary>
    public static Dictionary<string, object?> AppendExceptionExtra(this Dictionary<string, object?> extra, Exception? exception)
    {
        if (exception is ApiException answer)
        {
            extra["errorCode"] = answer.ErrorCode;
            extra["errorMessage"] = answer.Message;
            extra["errorContent"] = answer.ErrorContent;
            extra["errorData"] = answer.ErrorData;
            // The type logged is that of the outer ApiException, while message and stack trace
            // come from the inner one. Without an inner exception the three fields are left out.
            if (answer.InnerException is { } inner) Describe(extra, answer.GetType(), inner);
        }
        else if (exception != null)
        {
            Describe(extra, exception.GetType(), exception);
            extra["exceptionData"] = exception.Data;
        }
        return extra;
    }

    private static void Describe(Dictionary<string, object?> extra, Type type, Exception exception)
    {
        extra["exceptionType"] = type.Name;
        extra["exceptionMessage"] = exception.Message;
        extra["exceptionStacktrace"] = exception.StackTrace;
    }
}
