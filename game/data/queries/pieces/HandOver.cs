namespace Tideward.Data;

/// <summary>What a piece has been built up to can move to another one, once.</summary>
public static class HandOver
{
    /// <summary>What a plain hand-over loses.</summary>
    private const int StoreysLost = 2;

    /// <summary>The storeys that come over; all of them when it is done perfectly.</summary>
    public static int StoreysOf(ProtoWidget giver, bool perfect) => giver.HeresyBreakLevel - (perfect ? 0 : StoreysLost);

    /// <summary>Only what is higher than the heir's own is worth anything.</summary>
    public static bool Raises(ProtoWidget heir, ProtoWidget giver, bool perfect) =>
        (StoreysOf(giver, perfect), giver.ModuleLevel).CompareTo((heir.HeresyBreakLevel, heir.ModuleLevel)) > 0;

    public static bool IsSameQuality(ProtoWidget heir, ProtoWidget giver) =>
        DataTools.GetOriginalWidgetQuality(heir) == DataTools.GetOriginalWidgetQuality(giver);
}
