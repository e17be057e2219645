namespace Tideward.Media;

/// <summary>The events of weapons, and the piece that a clip's event came through.</summary>
public sealed partial class UnitEquipEvent
{
    public const string START_ACCUMULATING = "startAccumulating";
    public const string END_ACCUMULATING = "endAccumulating";
    public const string BULLET_USE_UP = "bulletUseUp";
    public const string RELOAD_OVER = "reloadOver";
    public const string BULLET_NUM_CHANGE = "bulletNumChange";
    public const string TO_CREATE_BULLET = "toCreateBulletUse";
    public const string CREATE_BULLET = "createBulletUse";
    public const string CREATE_OUTARMBULLET = "createOutArmBulletUse";

    public UnitEquip? equip;
}
