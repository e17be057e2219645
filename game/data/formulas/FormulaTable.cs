using static Tideward.Data.IntType;

namespace Tideward.Data;

/// <summary>The battle model. A name that ends in B is read from the other side; one without a row or a value is 0.</summary>
internal static class FormulaTable
{
    public static ExpressionData[] Rows() =>
    [
        // Totals: a base, scaled by a bonus ratio, plus a flat addition.
        new("总坚韧", "基础坚韧*(1+坚韧加成)+附加坚韧", Round0), // total toughness
        new("总操控", "基础操控*(1+操控加成)+附加操控", Round0), // total control
        new("总忍耐", "基础忍耐*(1+忍耐加成)+附加忍耐", Round0), // total endurance
        new("总反应", "基础反应*(1+反应加成)+附加反应", Round0), // total reaction
        new("总技巧", "基础技巧*(1+技巧加成)+附加技巧", Round0), // total technique
        new("总耐久", "(基础耐久+总坚韧*坚韧耐久换算系数)*(1+耐久加成)+附加耐久", Round0), // total health
        new("总攻击", "(基础攻击+总操控*操控攻击换算系数)*(1+攻击加成)+附加攻击", Round0), // total attack
        new("总护甲", "(基础护甲+总忍耐*忍耐护甲换算系数)*(1+护甲加成)+附加护甲", Round0), // total armour
        new("总命中", "基础命中*(1+命中加成)+附加命中", Round0), // total accuracy
        new("总闪避", "(基础闪避+总反应*反应闪避换算系数)*(1+闪避加成)+附加闪避", Round0), // total evasion
        new("总暴击", "(基础暴击+总技巧*技巧暴击换算系数)*(1+暴击加成)+附加暴击", Round0), // total critical rating
        new("总暴抗", "基础暴抗*(1+暴抗加成)+附加暴抗", Round0), // total critical resistance

        // Chances rise with their rating and level off.
        new("总命中几率", "命中几率调控系数_1*总命中/(总命中+命中几率调控系数_2)+附加命中几率", Round4, max: 0.5f),
        new("总闪避几率", "闪避几率调控系数_1*总闪避/(总闪避+闪避几率调控系数_2)+附加闪避几率", Round4, max: 0.75f),
        new("最终闪避概率", "总闪避几率B-总命中几率A", Round4, min: 0, max: 1), // final dodge chance
        new("总暴击几率", "暴击几率调控系数_1*总暴击/(总暴击+暴击几率调控系数_2)+附加暴击几率", Round4, max: 1),
        new("总暴抗几率", "暴抗几率调控系数_1*总暴抗/(总暴抗+暴抗几率调控系数_2)+附加暴抗几率", Round4, max: 1),
        new("最终暴击概率", "总暴击几率A-总暴抗几率B", Round4, min: 0, max: 1), // final critical chance
        new("总暴击伤害", "基础暴击伤害+附加暴击伤害", Round4), // total critical damage
        new("总暴伤减免", "附加暴伤减免", Round4, max: 0.5f), // total critical-damage reduction
        new("最终暴击伤害", "总暴击伤害A-总暴伤减免B", Round4, min: 1), // final critical damage

        // One hit. The two rolls are drawn, not computed; their rows only give the rounding.
        new("总攻击力", "总攻击*技能攻击力加成+附加技能攻击力", Round0), // total attack power of the hit
        new("总忽视防御", "附加忽视防御", Round4, max: 1), // total armour ignore
        new("总免伤", "免伤率调控系数_1*总护甲A/(总护甲A+免伤率调控系数_2)", Round4, min: 0, max: 0.75f),
        new("战斗免伤", // battle damage reduction
            "免伤率调控系数_1*(总护甲A*(1-总忽视防御B))/((总护甲A*(1-总忽视防御B))+免伤率调控系数_2)",
            Round4, min: 0, max: 1),
        new("总伤害", // total damage
            "是否闪避*(总攻击力A*(1-战斗免伤B)*(最终暴击伤害*是否暴击+1+伤害加成A-总减伤加成B)+附加伤害A-附加减伤B)",
            Round0, min: 1),
        new("是否暴击", "最终暴击概率", Round0) { ValueType = ValueTypes.Random }, // is critical (roll)
        new("是否闪避", "最终闪避概率", Round0) { ValueType = ValueTypes.Random }, // is hit, not dodged (roll)

        // A rating equal to the second factor gives half of the first.
        new("命中几率调控系数_1", "1", Round4), // hit-chance scale 1
        new("命中几率调控系数_2", "6000", Round0), // hit-chance scale 2
        new("闪避几率调控系数_1", "1", Round4), // dodge-chance scale 1
        new("闪避几率调控系数_2", "6000", Round0), // dodge-chance scale 2
        new("暴击几率调控系数_1", "1", Round4), // critical-chance scale 1
        new("暴击几率调控系数_2", "6000", Round0), // critical-chance scale 2
        new("暴抗几率调控系数_1", "1", Round4), // critical-resistance-chance scale 1
        new("暴抗几率调控系数_2", "6000", Round0), // critical-resistance-chance scale 2
        new("免伤率调控系数_1", "1", Round4), // damage-reduction scale 1
        new("免伤率调控系数_2", "6000", Round0), // damage-reduction scale 2
        new("基础暴击伤害", "1", Round4), // base critical damage

        // Battle power, as pages show it.
        new("机甲战斗力", // mecha battle power
            "(总耐久/(1-总免伤)/(1-总闪避几率)/(1-总减伤加成)/(1-总暴抗几率*(1+总暴伤减免))*耐久战斗力系数)+(总攻击*(1"
            + "+总暴击几率*总暴击伤害)*(1+总命中几率)*(1+伤害加成)*攻击速度比例*攻击战斗力系数)",
            Round0),
        new("机师战斗力", // pilot battle power
            "(总坚韧*坚韧耐久换算系数)/(1-免伤率调控系数_1*总忍耐*忍耐护甲换算系数/(总忍耐*忍耐护甲换算系数"
            + "+免伤率调控系数_2))/(1-闪避几率调控系数_1*总反应*反应闪避换算系数/(总反应*反应闪避换算系数"
            + "+闪避几率调控系数_2))*耐久战斗力系数+总操控*操控攻击换算系数*(1+暴击几率调控系数_1*总技巧"
            + "*技巧暴击换算系数/暴击几率调控系数_2)*攻击战斗力系数",
            Round0),
        new("部件战斗力", "基础耐久*耐久战斗力系数+基础攻击*攻击战斗力系数", Round0), // part battle power
        new("战队战斗力", "机甲战斗力1+机甲战斗力2+机甲战斗力3+机甲战斗力4", Round0), // team battle power
        new("坚韧战斗力系数", "1", Round4),
        new("操控战斗力系数", "1", Round4),
        new("忍耐战斗力系数", "1", Round4),
        new("反应战斗力系数", "1", Round4),
        new("技巧战斗力系数", "1", Round4),
        new("耐久战斗力系数", "0.1", Round4),
        new("攻击战斗力系数", "1", Round4),
        new("护甲战斗力系数", "1", Round4),
        new("命中战斗力系数", "1", Round4),
        new("闪避战斗力系数", "1", Round4),
        new("暴击战斗力系数", "1", Round4),
        new("暴抗战斗力系数", "1", Round4),
        new("附加伤害战斗力系数", "1", Round4),
        new("附加减伤战斗力系数", "1", Round4),
        new("附加命中几率战斗力系数", "1", Round4),
        new("附加闪避几率战斗力系数", "1", Round4),
        new("附加暴击几率战斗力系数", "1", Round4),
        new("附加暴抗几率战斗力系数", "1", Round4),
        new("附加暴击伤害战斗力系数", "1", Round4),
        new("附加暴击减免战斗力系数", "1", Round4),
        new("伤害加成战斗力系数", "1", Round4),
        new("减伤加成战斗力系数", "1", Round4),
        new("附加攻击速度加成战斗力系数", "1", Round4),
        new("附加击中恢复耐久战斗力系数", "1", Round4),
        new("附加击杀恢复耐久战斗力系数", "1", Round4),
        new("附加致死几率战斗力系数", "1", Round4),
        new("附加伤害反射比例战斗力系数", "1", Round4),
        new("附加金币掉落战斗力系数", "1", Round4),
        new("附加经验奖励战斗力系数", "1", Round4),
        new("附加幸运战斗力系数", "1", Round4),
        new("附加穿戴等级战斗力系数", "1", Round4),
        new("耐久加成战斗力系数", "1", Round4),
        new("攻击加成战斗力系数", "1", Round4),

        // Ratios and their defaults.
        new("总伤害比例", "伤害加成", Round4), // total damage ratio
        new("总减伤加成", "减伤加成", Round4, max: 0.75f), // total damage-reduction bonus
        new("攻击速度比例", "基础攻击速度加成+附加攻击速度加成", Round4), // attack speed ratio
        new("移动速度比例", "基础移动速度加成+附加移动速度加成", Round4), // move speed ratio
        new("基础攻击速度加成", "1", Round4), // base attack speed
        new("基础移动速度加成", "1", Round4), // base move speed
        new("技能攻击力加成", "0", Round4), // skill attack multiplier
        new("附加技能攻击力", "0", Round4), // additional skill attack
        new("总效果命中", "附加效果命中", Round4), // total effect hit
        new("总效果抵抗", "附加效果抵抗", Round4), // total effect resistance
        new("角色总幸运", "附加幸运", Round0), // pilot total luck
        new("战队总幸运", "角色总幸运1+角色总幸运2+角色总幸运3+角色总幸运4", Round0), // team total luck
        new("战队幸运几率", "战队总幸运/幸运几率调控系数", Round4), // team luck chance
        new("幸运几率调控系数", "1000", Round0), // luck-chance scale
        new("总伤害反射几率", "基础伤害反射几率+附加伤害反射几率", Round4), // total damage-reflection chance
        // Deliberately not the name that the row above reads: if the two were joined, every hit would be reflected.
        new("基础反射伤害几率", "1", Round4), // base reflected-damage chance
        new("总伤害反射比例", "附加伤害反射比例", Round0), // total damage-reflection ratio
        new("总致死几率", "附加致死几率", Round4), // total lethal-hit chance
        new("角色总经验奖励", "附加经验奖励", Round4), // pilot total experience bonus
        new("角色总金币掉落", "附加金币掉落", Round4), // pilot total gold drop
        new("战队总金币掉落", "角色总金币掉落1+角色总金币掉落2+角色总金币掉落3+角色总金币掉落4", Round4), // team total gold drop
        new("最终穿戴等级", "基础穿戴等级-附加穿戴等级", Round0), // final wear level
        new("生存", "总耐久/(1-总免伤)/(1-总闪避几率)/(1-总减伤加成)/(1-总暴抗几率*(1+总暴伤减免))*耐久战斗力系数", Round0),
        new("输出", "总攻击*(1+总暴击几率*总暴击伤害)*(1+总命中几率)*(1+伤害加成)*攻击速度比例*攻击战斗力系数", Round0), // output

        // Health won back by fighting.
        new("总击中恢复耐久几率", "武器触发系数*(基础击中恢复耐久几率+附加击中恢复耐久几率)", Round4), // total heal-on-hit chance
        new("总击中恢复耐久", "附加击中恢复耐久", Round0), // total heal on hit
        new("基础击中恢复耐久几率", "1", Round0), // base heal-on-hit chance
        new("总击杀恢复耐久几率", "武器触发系数*(基础击杀恢复耐久几率+附加击杀恢复耐久几率)", Round4),
        new("总击杀恢复耐久", "附加击杀恢复耐久", Round0), // total heal on kill
        new("基础击杀恢复耐久几率", "1", Round0), // base heal-on-kill chance
    ];
}
