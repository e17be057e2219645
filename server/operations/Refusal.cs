using System.Diagnostics.CodeAnalysis;

namespace Tideward.Server;

/// <summary>Ends an operation with an error code, and undoes everything that the operation has changed so far.</summary>
internal sealed class Refusal(ErrorCode code) : Exception(code.ToString())
{
    public ErrorCode Code => code;

    public static void If([DoesNotReturnIf(true)] bool broken, ErrorCode code)
    {
        if (broken)
            throw new Refusal(code);
    }

    /// <summary>The row that a request names.</summary>
    public static T UnlessRow<T>(int id) where T : BaseData =>
        DatasManager.TryGet1<T>(id) ?? throw new Refusal(ErrorCode.NotExists);
}
