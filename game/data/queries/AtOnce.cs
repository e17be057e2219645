namespace Tideward.Data;

/// <summary>How many pieces one request can deal with. The pages offer no more.</summary>
public static class AtOnce
{
    public const int Fed = 50, Dismantled = 100, Exchanged = 10;
}
