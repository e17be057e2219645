/*
 * Keys the events of a battle by string and ties each to what its listeners receive. The type
 * arguments are the payload, so a plain EventName hands nothing over. Names typed with UnitEvent
 * alone fit Take, which fills a pooled event, and Send, which raises it on the dispatcher of its
 * triggerUnit. Names with another payload need a direct dispatch, as BattlePosition does for
 * POSITION_CHANGE. Send rebuilds the name from the event's string, so two events must not share a
 * string.
 */
namespace Tideward.Battles.Units;

// Tables and trees name these events by their strings.
public sealed partial class UnitEvent
{
    // Life and death
    public static readonly EventName<UnitEvent> GOING_TO_DIE = new("濒死");
    public static readonly EventName<UnitEvent> DIE = new("死亡");
    public static readonly EventName<UnitEvent> REVIVE = new("复活");

    /// <summary>Before anybody is counted, so whoever would have stood up a moment later can do so now.</summary>
    public static readonly EventName<UnitEvent> FIGHT_WON = new("战斗胜利");

    public static readonly EventName<UnitEvent> KILL_UNIT = new("杀死单位");
    public static readonly EventName<UnitEvent> HP_CHANGE = new("血量变化");
    /// <summary>
    /// A healing has a name for each side: here triggerUnit is the healer and unit the patient, and
    /// in BE_TREATED they change places.
    /// </summary>
    public static readonly EventName<UnitEvent> TREAT_UNIT = new("治疗单位");
    public static readonly EventName<UnitEvent> BE_TREATED = new("受到治疗");
    /// <summary>
    /// The shield travels as a second argument, so this name does not fit Take and Send, which
    /// handle a UnitEvent alone.
    /// </summary>
    public static readonly EventName<UnitEvent, ShieldEffect> ADD_SHIELD = new("添加护盾");
    public static readonly EventName<UnitEvent> HIDE = new("隐藏");
    public static readonly EventName<UnitEvent> SHOW = new("取消隐藏");

    // A hit, on its target
    public static readonly EventName<UnitEvent> BE_ATTACKED = new("被攻击");
    public static readonly EventName<UnitEvent> TO_GET_DAMAGE_EFFECT = new("即将受到伤害效果");
    public static readonly EventName<UnitEvent> GET_ATTACK = new("受到攻击");
    /// <summary>
    /// The strings of the TO_ names announce what is about to happen, and their partners, here
    /// GET_HURT, what has happened. A listener that wants to change the outcome belongs on the TO_
    /// name.
    /// </summary>
    public static readonly EventName<UnitEvent> TO_GET_HURT = new("即将受到伤害");
    public static readonly EventName<UnitEvent> GET_HURT = new("受到伤害");
    /// <summary>
    /// Mirrors CRITICAL on the attacker's side. The same blow is seen from both ends: DODGE pairs
    /// with BE_DODGE, and ARMOR_BREAKED with BREAK_ENEMY_ARMOR.
    /// </summary>
    public static readonly EventName<UnitEvent> BE_CRITICAL = new("被暴击");
    public static readonly EventName<UnitEvent> DODGE = new("闪避");
    public static readonly EventName<UnitEvent> BLOCK = new("格挡");
    public static readonly EventName<UnitEvent> ARMOR_CHANGE = new("护甲值改变");
    public static readonly EventName<UnitEvent> ARMOR_BREAKED = new("自身护甲被击破");
    /// <summary>
    /// Has no payload, so a listener learns neither the attacker nor the damage from it.
    /// </summary>
    public static readonly EventName BE_HEAVY_HURTED = new("出现硬直");

    // A hit, on its attacker

    /// <summary>Everybody within the reach of its blow is struck now, and there may be nobody.</summary>
    public static readonly EventName<SourceData?> BLOW = new("挥击");

    public static readonly EventName<BaseUnit> BULLET_FIRST_HIT = new("子弹第一次攻击敌人");
    public static readonly EventName<UnitEvent> TO_HURT_ENEMY = new("即将伤害敌人");
    public static readonly EventName<UnitEvent> CREATE_DAMAGE = new("生成伤害");
    public static readonly EventName<UnitEvent> CREATE_REAL_HURT = new("生成实际伤害");
    public static readonly EventName<UnitEvent> HURT_ENEMY = new("伤害敌人");
    public static readonly EventName<UnitEvent> SUMMOR_HURT_ENEMY = new("召唤物造成伤害");
    /// <summary>
    /// This and the next two split HURT_ENEMY by electromagnetic, energy and physical damage, so a
    /// listener can wait for one kind only.
    /// </summary>
    public static readonly EventName<UnitEvent> HURT_ENEMY_ELECTRICITY = new("电磁伤害敌人");
    public static readonly EventName<UnitEvent> HURT_ENEMY_ENERGY = new("能量伤害敌人");
    public static readonly EventName<UnitEvent> HURT_ENEMY_PHYSICAL = new("物理伤害敌人");
    public static readonly EventName<UnitEvent> CRITICAL = new("暴击");
    public static readonly EventName<UnitEvent> BE_DODGE = new("被闪避");
    public static readonly EventName<UnitEvent> BREAK_ENEMY_ARMOR = new("击破敌人护甲");
    public static readonly EventName<UnitEvent> SHOW_DAMAGE_NUMBER = new("显示伤害数字");
    public static readonly EventName<UnitEvent> HIT_ALLY = new("击中友方");
    /// <summary>
    /// Counts kills in a row; COMBO_INCREASE and COMBO_RESET below are for hits in a row.
    /// </summary>
    public static readonly EventName<UnitEvent> COMBO_KILL_INCREASE = new("连续击杀数增加");
    public static readonly EventName<UnitEvent> COMBO_KILL_RESET = new("连续击杀数重置");
    public static readonly EventName<UnitEvent> COMBO_INCREASE = new("连击数增加");
    public static readonly EventName<UnitEvent> COMBO_RESET = new("连击数重置");

    // States, buffs and properties
    public static readonly EventName<UnitEvent> STATE_CHANGE = new("角色Buff状态改变");
    public static readonly EventName<IBuff> ADD_BUFF = new("角色Buff增加");
    public static readonly EventName<IBuff> REMOVE_BUFF = new("角色Buff移除");

    /// <summary>The unit shrugs off what another has given it.</summary>
    public static readonly EventName<BuffInfo> REFUSE_BUFF = new("角色Buff抵抗");

    public static readonly EventName<IBuff> BUFF_NUM_ADD = new("单位Buff数增加");
    public static readonly EventName<IBuff> BUFF_NUM_LESS = new("单位Buff数减少");
    /// <summary>
    /// Concerns the layers of one buff, not how many buffs the unit has. One name serves both
    /// directions, unlike the pair above.
    /// </summary>
    public static readonly EventName<IBuff> BUFF_OVERlAY_NUM_CHANGE = new("角色Buff层数变化");
    /// <summary>
    /// Passes three loose values instead of a pooled event, so a listener must take them in just
    /// this order.
    /// </summary>
    public static readonly EventName<string, BaseUnit, float> PROPERTY_CHANGE = new("属性改变");
    public static readonly EventName<UnitEvent> CAMP_CHANGE = new("阵营改变");

    // Movement
    public static readonly EventName<Vector3> CHANGE_MOVE_TARGET = new("改变移动目标");
    public static readonly EventName<BaseUnit> TURN_AROUND = new("转身");
    public static readonly EventName MOVE_SPEED_CHANGE = new("移动速度改变");
    /// <summary>
    /// Raised by the setter of BattlePosition after the new value is stored, and on every
    /// assignment, even of an equal value. A listener that sets the position again without a
    /// condition would recurse.
    /// </summary>
    public static readonly EventName<Vector3> POSITION_CHANGE = new("BattlePositionChange");
    public static readonly EventName<UnitEvent> ARRIVE_TARGET_AREA = new("到达目标区域");

    // Equipment
    public static readonly EventName<UnitEquip> START_SHOOT = new("开火");
    public static readonly EventName<UnitEquip> STOP_SHOOT = new("停火");
    public static readonly EventName MISFIRED_SHOOT = new("misfiredShoot");
    /// <summary>
    /// Hands over the state machine of the weapon, where START_SHOOT and STOP_SHOOT hand over the
    /// equipment.
    /// </summary>
    public static readonly EventName<BaseShootFSM> ENTER_SHOOT_STATE = new("enterShootState");
    public static readonly EventName<BaseShootFSM> EXIT_SHOOT_STATE = new("exitShootState");
    public static readonly EventName RELOAD = new("装弹");
    public static readonly EventName RELOAD_OVER = new("装弹结束");
    public static readonly EventName BAGSHUTDOWN = new("bagShutDown");
    public static readonly EventName BAGFIRESTART = new("bagFireStart");
    public static readonly EventName INITED_EQUIP_UI = new("InitedEquipUI");
    public static readonly EventName INITED_LINE = new("initeLineUI");
    public static readonly EventName<Node> INITED_EQUIP = new("InitedEquip");

    // Power and rage
    public static readonly EventName<UnitEvent> TO_GET_POWER = new("即将获得能量");
    /// <summary>
    /// Power and rage follow one pattern: a TO_ name before each gain or expense, a name for the
    /// deed itself, and one for the changed value.
    /// </summary>
    public static readonly EventName<UnitEvent> POWER_GET = new("获得能量");
    public static readonly EventName<UnitEvent> TO_SPEND_POWER = new("即将消耗能量");
    public static readonly EventName<UnitEvent> POWER_SPENT = new("消耗能量");
    public static readonly EventName<UnitEvent> POWER_CHANGE = new("能量值改变");
    public static readonly EventName<UnitEvent> TO_GET_RAGE = new("即将获得怒气");
    public static readonly EventName<UnitEvent> RAGE_GET = new("获得怒气");
    public static readonly EventName<UnitEvent> TO_SPEND_RAGE = new("即将消耗怒气");
    public static readonly EventName<UnitEvent> RAGE_SPENT = new("消耗怒气");
    public static readonly EventName<UnitEvent> RAGE_CHANGE = new("怒气值改变");

    // Skills
    public static readonly EventName START_CAST_ACTIVE_SKILL = new("开始释放主动技能技能");
    public static readonly EventName<Skill> ACTIVE_SKILL_CAST_END = new("主动技能技能结束");
    public static readonly EventName<UnitEvent> SKILL_ANIMATION_NODE_TRIGGER = new("技能动画节点触发");
    public static readonly EventName<UnitEvent> CAST_SKILL = new("释放技能");
    /// <summary>
    /// The queued UnitCastSkillCommand does not wait for this name but for SkillEvent.SKILL_END.
    /// </summary>
    public static readonly EventName<UnitEvent> CAST_SKILL_END = new("释放技能结束");
    public static readonly EventName<UnitEvent> CAST_BAG_SKILL = new("释放背包技能");
    public static readonly EventName<UnitEvent> CAST_DRIVER_SKILL = new("释放角色技能");
    public static readonly EventName<UnitEvent> CAST_LEG_SKILL = new("释放腿技能");
    public static readonly EventName<Vector3> START_SKILL_RUSH = new("开始技能冲刺");
    public static readonly EventName<UnitEvent> TRIGGER_SPECIAL_EFFECT = new("触发技能特效");

    // On the battle's dispatcher
    public static readonly EventName<PlayerUnit> SWITCH_ROLE = new("换人");
    /// <summary>
    /// The payload must name the player's unit, because the battle's dispatcher, unlike a unit's
    /// own, does not tell whom the event is about.
    /// </summary>
    public static readonly EventName<PlayerUnit> CUTIN_START = new("CUTIN显示");
    public static readonly EventName<PlayerUnit> CUTIN_END = new("CUTIN隐藏");
    public static readonly EventName CAMERA_MOVEEND = new("摄像机移动结束");
}
