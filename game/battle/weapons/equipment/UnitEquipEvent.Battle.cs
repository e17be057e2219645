/*
 * Adds weapon event names to the clip event class, their type arguments giving the payload, and a
 * field that UnitEquip.PassOn fills before a piece's listeners hear the event.
 */
namespace Tideward.Media;

/// <summary>The events of weapons, and the piece that a clip's event came through.</summary>
public sealed partial class UnitEquipEvent
{
    public static readonly EventName START_ACCUMULATING = new("startAccumulating");
    public static readonly EventName END_ACCUMULATING = new("endAccumulating");
    public static readonly EventName BULLET_USE_UP = new("bulletUseUp");
    public static readonly EventName RELOAD_OVER = new("reloadOver");
    public static readonly EventName<int, int> BULLET_NUM_CHANGE = new("bulletNumChange");
    public static readonly EventName<BulletInfo> TO_CREATE_BULLET = new("toCreateBulletUse");
    public static readonly EventName<BulletCreator, BaseBullet> CREATE_BULLET = new("createBulletUse");
    public static readonly EventName CREATE_OUTARMBULLET = new("createOutArmBulletUse");

    /// <summary>
    /// Null until PassOn sets it, so a listener on the clip itself may find none.
    /// </summary>
    public UnitEquip? equip;
}
