/*
 * Checks the property services against a small set of tables whose sums can be done by hand. The
 * constructor loads the tables, Pilot and Pieces make the player's records, and a service gathers
 * the values of the matching rows, which Read then asks for by name. Battles put two such services
 * against each other through BasePropSource.GetDamage. Rows and player data live in the static
 * DatasManager and DataCenter, so a test has to change them before it builds the service that
 * reads them.
 */
namespace Tideward.Tests;

/// <summary>From rows and records to the damage of a hit, on one pilot, one mecha and one enemy.</summary>
public sealed class PropertyTests : TableTest
{
    /// <summary>
    /// Values that add up in one property are chosen so that the sum tells which rows took part: 1,
    /// 10 and 100 for the steps of the suit, powers of two for the techs. A range is spread over
    /// the rows of its line, so 基础坚韧=50..60 on rows 1..3 gives 50, 55 and 60.
    /// </summary>
    private static readonly (string, string)[] Tables =
    [
        ("GirlData.table", """
            all GirlChangePara={坚韧耐久换算系数=10 操控攻击换算系数=1 忍耐护甲换算系数=4 反应闪避换算系数=3 技巧暴击换算系数=3}
                WeaponRecommend=AssaultWeapon ChestRecommend=MediumDamageChest LegRecommend=MediumDamageLeg
                BagRecommend=MediumDamageBack
              12
              13 GirlQualityType=SSR ProfessionType=Shooter AffectionAttribute={附加耐久=7} ExpertSkillWeapeon=2 ExpertSkillEquip=3
            """),
        ("GirlStarData.table", "1..2 GirlId=12..13 GirlStar=1"),
        ("GirllevelData.table", """
            1..3 GirlId=12 Level=1..3 GirlProperty={基础坚韧=50..60 基础操控=50..60 基础忍耐=40..48 基础反应=30..36 基础技巧=30..36}
            4 GirlId=13 Level=1
            """),
        ("SkillArrayData.table", "1 ArrayID=1201 SkillLevel=1 SkillID=120101 ExclusiveSkillID=1"),
        ("TrunkSkillData.table", "120101\n1 TrunkSkillPower={技能战斗力=9}\n2..4 PanelSkillEffectID=2..4"),
        ("PanelSkillEffectData.table",
            "2 PassivePropertyAdd={附加命中=1}\n3 PassivePropertyAdd={附加命中=10}\n4 PassivePropertyAdd={格挡值=5}"),
        ("TalentRewardData.table", """
            1..19 ProfessionType1=0,附加攻击,5 ProfessionType6=0,附加护甲,7.5
            20 ProfessionType6=0,护甲加成,0.5
            21 ProfessionType6=1,1,3
            """),
        ("TalentSpecialData.table", "13 SkillUp=2"),
        ("MCVTechTreeLevelData.table", "1..7 TechId=1..7 TechLevel=1 Effect=1..7"),
        ("MCVGirlSkillEffectData.table", """
            1 EffectType=152 GirlProperty={附加闪避=1}
            2 EffectType=151 EquipSubType=AssaultWeapon GirlProperty={附加闪避=2}
            3 EffectType=158 GirlProperty={附加闪避=4}
            4 EffectType=157 GirlProperty={附加闪避=8}
            5 EffectType=152 SceneType=StoryMission GirlProperty={附加闪避=16}
            6 EffectType=102 GirlProperty={附加闪避=32}
            7 EffectType=152 GirlProperty={附加闪避=64}
            """),
        ("WidgetData.table", """
            columns EquipType EquipSubType
            30001 Weapon AssaultWeapon
            30002 Chest MediumDamageChest
            30003 Leg MediumDamageLeg
            30004 Back MediumDamageBack
            all SuitID=1
              30011 Weapon AssaultWeapon FeatureSkill=4
              30012 Chest MediumDamageChest
              30013 Leg MediumDamageLeg
              30014 Back MediumDamageBack
            """),
        ("SuitData.table", """
            1 SuitWeaponID=30011 SuitChestID=30012 SuitLegID=30013 SuitBackpackID=30014 SuitGirlID=13
                Suit2Add={额外弹量=1} Suit4Add={额外弹量=10} Suit5Add={额外弹量=100}
            """),
        ("WidgetMainPropertyData.table", """
            columns EquipSubType WidgetBasicProperty
            all WidgetLevel=1
              1 AssaultWeapon {基础攻击=120 基础命中=300}
              2 MediumDamageChest {基础耐久=1500 基础护甲=300}
              3 MediumDamageLeg {基础耐久=800 基础闪避=200}
              4 MediumDamageBack {基础耐久=400 基础暴击=250}
            """),
        ("WidgetIntensifyData.table", "1 EquipSubType=AssaultWeapon IntensifyLevel=1 IntensifyProperty={基础攻击=10}"),
        ("MonsterData.table", "1 MonsterProperty={基础耐久=1200 基础攻击=60 基础护甲=200 基础命中=100}"),
    ];

    /// <summary>
    /// xUnit makes a new instance for each case, so a row that one test alters is loaded afresh for
    /// the next.
    /// </summary>
    public PropertyTests() => Load(Tables);

    [Theory]
    [InlineData(1, 103)]
    [InlineData(2, 113)]
    [InlineData(3, 124)]
    public void A_pilots_power_grows_with_her_level(int level, float power) =>
        Assert.Equal(power, new GirlPropertyService(Pilot(level: level)).GetPropValue("机师战斗力"));

    [Fact]
    public void Totals_come_out_to_the_figure()
    {
        Assert.Equal([500, 50, 160], Read(new GirlPropertyService(Pilot()), "总耐久 总攻击 总护甲"));
        // Pilot and pieces add up: endurance 50 * 10 + 1500 + 800 + 400 = 3200, attack 50 * 1 +
        // 120 = 170, armour 40 * 4 + 300 = 460, dodge 30 * 3 + 200 = 290, and critical 30 * 3 +
        // 250 = 340.
        Assert.Equal([3200, 170, 460, 300, 290, 340, 549], Read(Mecha(), "总耐久 总攻击 总护甲 总命中 总闪避 总暴击 机甲战斗力"));
        Assert.Equal([1200, 60, 200], Read(Enemy(), "总耐久 总攻击 总护甲"));
    }

    [Fact]
    public void Hits_come_out_to_the_figure_and_are_rolled_each_time()
    {
        var mecha = Mecha();
        var enemy = Enemy();
        // Both chances are asked of the attacker, with the defender's properties as the second
        // operand.
        Assert.Equal(0.0536f, mecha.GetPropValue("最终暴击概率", enemy.Props));
        Assert.Equal(0.0297f, enemy.GetPropValue("最终闪避概率", mecha.Props));

        // Of 4000 hits about 4000 * 0.0536 = 214 should be critical, and about 4000 * 0.0297 = 119
        // of those taken should be dodged. The ranges leave room for chance on both sides; a roll
        // made once and kept would give 0 or 4000. A dodged hit still deals 1.
        var dealt = Hits(mecha, enemy);
        Assert.All(dealt, hit => Assert.Equal(hit.IsCritical ? 329 : 165, hit.Damage));
        Assert.InRange(dealt.Count(hit => hit.IsCritical), 160, 270);

        var taken = Hits(enemy, mecha);
        Assert.All(taken, hit => Assert.Equal(hit.IsDodge ? 1 : 56, hit.Damage));
        Assert.InRange(taken.Count(hit => hit.IsDodge), 80, 160);
    }

    [Fact]
    public void A_hit_without_additions_leaves_no_roll_behind()
    {
        var mecha = Mecha();
        BasePropSource.GetDamage(mecha, Enemy());
        Assert.False(mecha.Props.ContainsKey(SpecialCalculate.CriticalRoll));
    }

    [Fact]
    public void A_pilot_wears_what_the_player_model_says()
    {
        var pilot = Pilot();
        pilot.WidgetGroupId = "g1";
        DataCenter.Data.Widgets["w1"] = new ProtoWidget
        {
            WidgetConfigId = 30001,
            Level = 1,
            StrengthLevel = 1,
            DeputyAttributes = [new() { AttributeName = "附加攻击", AttributeValue = 3 }],
        };
        DataCenter.Data.WidgetGroup["g1"] = new() { Widgets = { [WidgetType.Weapon] = "w1", [WidgetType.Legs] = "" } };
        // 50 from the pilot, 120 from the weapon, 10 from its intensify level and 3 from the
        // deputy attribute make 183.
        Assert.Equal([183], Read(new MechArmorPropertyService(pilot), "总攻击"));
    }

    /// <summary>A piece that is only tried on would switch the suit off, and its skills with it.</summary>
    [Theory]
    [InlineData(true, 30011, 9)]
    [InlineData(false, 30011, 0)]
    [InlineData(true, 30001, 0)]
    public void The_skills_of_a_suit_count_while_it_is_on_and_whole(bool isOn, int weapon, float power)
    {
        // The power 9 belongs to skill 1, the exclusive skill in the pilot's skill array. It
        // counts only if the group is activated and all four pieces are of the suit; 30001 fits
        // the weapon slot but has no SuitID.
        DatasManager.Get<GirlData>(12)!.SuitID = 1;
        var pilot = Pilot();
        pilot.WidgetGroupId = "g1";
        DataCenter.Data.WidgetGroup["g1"] = new() { IsActivated = isOn };
        ProtoWidget[] pieces = [new() { WidgetConfigId = weapon, Level = 1 }, .. Pieces(30012, 3)];
        Assert.Equal([power], Read(new MechArmorPropertyService(pilot, pieces), "技能战斗力"));
    }

    /// <summary>
    /// Tech 1 has no condition, tech 2 asks for an assault weapon, and tech 3 needs a worn piece
    /// but counts once even for three. The other bonuses, 8 to 64, must stay out of all three sums;
    /// tech 7 is at level 0, so its 64 is not learned.
    /// </summary>
    [Theory]
    [InlineData(30001, 0, 1)]
    [InlineData(30001, 1, 1 + 2 + 4)]
    [InlineData(30002, 3, 1 + 4)]
    public void Learned_tech_counts_when_its_conditions_hold(int firstPiece, int pieces, float bonus)
    {
        DataCenter.Data.protoTechTree = new() { TechDic = Enumerable.Range(1, 7).ToDictionary(id => id, id => id < 7 ? 1 : 0) };
        Assert.Equal([bonus], Read(new MechArmorPropertyService(Pilot(), Pieces(firstPiece, pieces)), "附加闪避"));
    }

    /// <summary>
    /// Each talent is cut before it is added: eleven rows of 7.5 give 11 * 7 = 77, where cutting
    /// the sum would give 82. TalentID names only row 12 of them, so the other ten come with the
    /// layer. The ratio 0.5 stays whole, the attack in the column of another profession is ignored,
    /// and the wedding brings the endurance of 7.
    /// </summary>
    [Fact]
    public void Talents_are_truncated_unless_they_are_ratios()
    {
        var pilot = Pilot(13);
        pilot.TalentLayer = 2;
        pilot.TalentID = [12, 20];
        pilot.Wedding = true;
        Assert.Equal([77, 0.5f, 0, 7], Read(new GirlPropertyService(pilot), "附加护甲 护甲加成 附加攻击 附加耐久"));
    }

    /// <summary>
    /// The block value 5 stands only in panel effect 4, which skill 4 carries, so it shows that the
    /// core brought that skill in.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(21, 5)]
    public void A_core_counts_by_the_skill_that_it_raises(int core, float block)
    {
        var pilot = Pilot(13);
        (pilot.TalentLayer, pilot.TalentID) = (3, [core]);
        Assert.Equal([block], Read(new GirlPropertyService(pilot), "格挡值"));
    }

    /// <summary>
    /// Two pieces give 1 and four give 10 more; the last 100 also asks for the suit's own pilot,
    /// 13. Her weapon skill adds 1, and her equipment skill adds 10 once chest, legs and back are
    /// all worn, so three pieces are not enough. Pilot 12 has no expert skills.
    /// </summary>
    [Theory]
    [InlineData(13, 1, 0, 1)]
    [InlineData(13, 3, 1, 1)]
    [InlineData(13, 4, 111, 11)]
    [InlineData(12, 4, 11, 0)]
    public void Suits_and_expert_skills_ask_for_their_pieces(int pilot, int pieces, float fromSuit, float fromExpertise) =>
        Assert.Equal([fromSuit, fromExpertise],
            Read(new MechArmorPropertyService(Pilot(pilot), Pieces(30011, pieces)), "额外弹量 附加命中"));

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 5)]
    public void A_pieces_panel_effects_count_in_battle_only(bool inBattle, float block) =>
        Assert.Equal(block, new WidgetPropertyService(Pieces(30011, 1)[0], inBattle).GetPropValue("格挡值"));

    [Fact]
    public void A_rule_added_later_may_name_a_column_of_property_text()
    {
        var source = new BasePropSource();
        BasePropSource.InjectPropSource("SystemConfig|Value,Key,NoSuchColumn");

        source.InitDataSource(new SystemConfigData { Value = "附加攻击,2;附加攻击,3" });

        // With isTmp the sum 5 + 5 = 10 goes into the result alone; the source still holds 5, as
        // the next line shows. The column that does not exist is passed over.
        Assert.Equal(10, Expression.AppendProps(source.Props, source.Props, isTmp: true)["附加攻击"]);
        Assert.Equal(5, source.GetPropValue("总攻击"));
    }

    /// <summary>No rule reads a monster's row: the battle adds its values, scaled.</summary>
    private static NonPlayerPropertyService Enemy()
    {
        var enemy = new NonPlayerPropertyService(1);
        foreach (var (name, value) in DatasManager.Get<MonsterData>(1)!.MonsterProperty.propertys)
            enemy.AddProp(name, value);
        return enemy;
    }

    private static ProtoGirl Pilot(int id = 12, int level = 1) =>
        new() { Id = id, Level = level, StarLevel = 1, SkillLeveList = { [1201] = 1 } };

    /// <summary>
    /// Ids run weapon, chest, legs, back from 30001 without a suit and from 30011 with one, so a
    /// count of 3 leaves out the back.
    /// </summary>
    private static ProtoWidget[] Pieces(int first, int count) =>
        [.. Enumerable.Range(first, count).Select(id => new ProtoWidget { WidgetConfigId = id, Level = 1 })];

    private static MechArmorPropertyService Mecha() => new(Pilot(), Pieces(30001, 4));

    private static float[] Read(BasePropSource source, string names) => Array.ConvertAll(names.Split(' '), source.GetPropValue);

    private static List<FinalDamage> Hits(BasePropSource attacker, BasePropSource defender) =>
    [
        .. Enumerable.Range(0, 4000).Select(_ =>
        {
            // The addition has to be given again before each hit. It does not pile up, or the
            // damage would grow over the 4000 hits.
            attacker.AddAdditionProps("技能攻击力加成,1");
            return BasePropSource.GetDamage(attacker, defender);
        }),
    ];
}
