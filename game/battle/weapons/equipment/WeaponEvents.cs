namespace Tideward.Battles.Weapons;

/// <summary>What a weapon tells its listeners and its unit's, beside the events of its clips.</summary>
public static class WeaponEvents
{
    extension(UnitEquipEvent)
    {
        public static EventName START_ACCUMULATING => new("startAccumulating");
        public static EventName END_ACCUMULATING => new("endAccumulating");
        public static EventName BULLET_USE_UP => new("bulletUseUp");
        public static EventName RELOAD_OVER => new("reloadOver");

        /// <summary>What is in the magazine, and how much it holds.</summary>
        public static EventName<int, int> BULLET_NUM_CHANGE => new("bulletNumChange");

        public static EventName<BulletInfo> TO_CREATE_BULLET => new("toCreateBulletUse");
        public static EventName<BulletCreator, BaseBullet> CREATE_BULLET => new("createBulletUse");
        public static EventName CREATE_OUTARMBULLET => new("createOutArmBulletUse");
    }
}
