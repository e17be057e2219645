namespace Tideward.Battles.Units;

// Tables and trees name these events by their strings.
public sealed partial class UnitEvent
{
    // Life and death
    public const string GOING_TO_DIE = "濒死";
    public const string DIE = "死亡";
    public const string REVIVE = "复活";
    public const string KILL_UNIT = "杀死单位";
    public const string HP_CHANGE = "血量变化";
    public const string TREAT_UNIT = "治疗单位";
    public const string ADD_SHIELD = "添加护盾";
    public const string HIDE = "隐藏";
    public const string SHOW = "取消隐藏";

    // A hit, on its target
    public const string BE_ATTACKED = "被攻击";
    public const string TO_GET_DAMAGE_EFFECT = "即将受到伤害效果";
    public const string GET_ATTACK = "受到攻击";
    public const string TO_GET_HURT = "即将受到伤害";
    public const string GET_HURT = "受到伤害";
    public const string BE_CRITICAL = "被暴击";
    public const string DODGE = "闪避";
    public const string BLOCK = "格挡";
    public const string ARMOR_CHANGE = "护甲值改变";
    public const string ARMOR_BREAKED = "自身护甲被击破";
    public const string BE_HEAVY_HURTED = "出现硬直";

    // A hit, on its attacker
    public const string BULLET_FIRST_HIT = "子弹第一次攻击敌人";
    public const string TO_HURT_ENEMY = "即将伤害敌人";
    public const string CREATE_DAMAGE = "生成伤害";
    public const string CREATE_REAL_HURT = "生成实际伤害";
    public const string HURT_ENEMY = "伤害敌人";
    public const string SUMMOR_HURT_ENEMY = "召唤物造成伤害";
    public const string HURT_ENEMY_ELECTRICITY = "电磁伤害敌人";
    public const string HURT_ENEMY_ENERGY = "能量伤害敌人";
    public const string HURT_ENEMY_PHYSICAL = "物理伤害敌人";
    public const string CRITICAL = "暴击";
    public const string BE_DODGE = "被闪避";
    public const string BREAK_ENEMY_ARMOR = "击破敌人护甲";
    public const string SHOW_DAMAGE_NUMBER = "显示伤害数字";
    public const string HIT_ALLY = "击中友方";
    public const string COMBO_KILL_INCREASE = "连续击杀数增加";
    public const string COMBO_KILL_RESET = "连续击杀数重置";
    public const string COMBO_INCREASE = "连击数增加";
    public const string COMBO_RESET = "连击数重置";

    // States, buffs and properties
    public const string STATE_CHANGE = "角色Buff状态改变";
    public const string ADD_BUFF = "角色Buff增加";
    public const string REMOVE_BUFF = "角色Buff移除";
    public const string BUFF_NUM_ADD = "单位Buff数增加";
    public const string BUFF_NUM_LESS = "单位Buff数减少";
    public const string BUFF_OVERlAY_NUM_CHANGE = "角色Buff层数变化";
    public const string PROPERTY_CHANGE = "属性改变";
    public const string CAMP_CHANGE = "阵营改变";

    // Movement
    public const string CHANGE_MOVE_TARGET = "改变移动目标";
    public const string TURN_AROUND = "转身";
    public const string MOVE_SPEED_CHANGE = "移动速度改变";
    public const string POSITION_CHANGE = "BattlePositionChange";
    public const string ARRIVE_TARGET_AREA = "到达目标区域";

    // Equipment
    public const string START_SHOOT = "开火";
    public const string STOP_SHOOT = "停火";
    public const string MISFIRED_SHOOT = "misfiredShoot";
    public const string ENTER_SHOOT_STATE = "enterShootState";
    public const string EXIT_SHOOT_STATE = "exitShootState";
    public const string RELOAD = "装弹";
    public const string RELOAD_OVER = "装弹结束";
    public const string BAGSHUTDOWN = "bagShutDown";
    public const string BAGFIRESTART = "bagFireStart";
    public const string INITED_EQUIP_UI = "InitedEquipUI";
    public const string INITED_LINE = "initeLineUI";
    public const string INITED_EQUIP = "InitedEquip";

    // Power and rage
    public const string TO_GET_POWER = "即将获得能量";
    public const string POWER_GET = "获得能量";
    public const string TO_SPEND_POWER = "即将消耗能量";
    public const string POWER_SPENT = "消耗能量";
    public const string POWER_CHANGE = "能量值改变";
    public const string TO_GET_RAGE = "即将获得怒气";
    public const string RAGE_GET = "获得怒气";
    public const string TO_SPEND_RAGE = "即将消耗怒气";
    public const string RAGE_SPENT = "消耗怒气";
    public const string RAGE_CHANGE = "怒气值改变";

    // Skills
    public const string START_CAST_ACTIVE_SKILL = "开始释放主动技能技能";
    public const string ACTIVE_SKILL_CAST_END = "主动技能技能结束";
    public const string SKILL_ANIMATION_NODE_TRIGGER = "技能动画节点触发";
    public const string CAST_SKILL = "释放技能";
    public const string CAST_SKILL_END = "释放技能结束";
    public const string CAST_BAG_SKILL = "释放背包技能";
    public const string CAST_DRIVER_SKILL = "释放角色技能";
    public const string CAST_LEG_SKILL = "释放腿技能";
    public const string START_SKILL_RUSH = "开始技能冲刺";
    public const string TRIGGER_SPECIAL_EFFECT = "触发技能特效";

    // On the battle's dispatcher
    public const string SWITCH_ROLE = "换人";
    public const string CUTIN_START = "CUTIN显示";
    public const string CUTIN_END = "CUTIN隐藏";
    public const string CAMERA_MOVEEND = "摄像机移动结束";
}
