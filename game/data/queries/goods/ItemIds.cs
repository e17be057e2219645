namespace Tideward.Data;

/// <summary>The items that the rules know by their purpose. Their ids are in the system table.</summary>
public static class ItemIds
{
    public static int Gold => DataTools.GetSystemId("金币ID");
    public static int Diamonds => DataTools.GetSystemId("钻石ID");
    public static int Bounty => DataTools.GetSystemId("赏金点数");

    /// <summary>The points that achievements give.</summary>
    public static int Knots => DataTools.GetSystemId("成就点数");

    /// <summary>Comes from friends, and is spent in a shop.</summary>
    public static int FriendPoint => DataTools.GetSystemDatas<int>("FriendPointItem").FirstOrDefault();

    /// <summary>Stands for a stub of any pilot.</summary>
    public static int AnyStub => DataTools.GetSystemId("通用碎片ID");

    /// <summary>Building equipment takes parts, and its best pool gold parts too.</summary>
    public static int Part => DataTools.GetSystemId("零件ID");
    public static int GoldPart => DataTools.GetSystemId("黄金零件ID");

    public static int RecruitTicket => DataTools.GetSystemId("招募凭证ID");

    /// <summary>Each of them ends one wait.</summary>
    public static int RecruitSpeedUp => DataTools.GetSystemId("招募加速道具ID");
    public static int BuildSpeedUp => DataTools.GetSystemId("开发加速道具ID");

    /// <summary>Given in exchange for skill notes of quality SR that a pilot lacks.</summary>
    public static int SkillNoteExchange => DataTools.GetSystemId("通用技能道具ID");

    /// <summary>Pays for one more personal story today.</summary>
    public static int StoryTicket => DataTools.GetSystemId("角色列传券ID");

    /// <summary>The drawing with which a pilot's own gear always comes out at its best.</summary>
    public static int KeySheet => DataTools.GetSystemId("专属图纸核心ID");

    /// <summary>The last step of a pilot's stars.</summary>
    public static int StarSeal => DataTools.GetSystemId("升星钢印ID");

    /// <summary>Pays for other base skills for a pilot.</summary>
    public static int BaseSkillSwitch => DataTools.GetSystemId("后勤技能更换道具ID");

    /// <summary>The supplies that the base stores and runs on.</summary>
    public static int Water => DataTools.GetSystemId("WaterItemId");
    public static int Food => DataTools.GetSystemId("FoodItemId");
    public static int Power => DataTools.GetSystemId("PowerItemId");

    /// <summary>The bridge of the base grows with it.</summary>
    public static int Fuel => DataTools.GetSystemId("FuelItemId");

    /// <summary>Blueprints are paid with it.</summary>
    public static int TechPoint => DataTools.GetSystemId("TechItemId");

    /// <summary>Works off part of an order in the base.</summary>
    public static int OrderSpeedUp => DataTools.GetSystemId("MCVSpeedUpItem");
}
