namespace Tideward.Harness.Balance.Worn;

/// <summary>Four pieces, perhaps with a charm, and what all that promises.</summary>
/// <param name="Name">What it is about.</param>
/// <param name="Pilots">Who can try it. Each promise must be kept to one of them.</param>
/// <param name="Pieces">What she wears.</param>
/// <param name="Perks">Each is tried by itself.</param>
internal sealed record Outfit(string Name, int[] Pilots, int[] Pieces, List<Perk> Perks) : Claim(Name)
{
    private const int Mio = 12, Sable = 13, Ruby = 14, Wren = 15, Gantry = 17, Oda = 21;

    /// <summary>Below this share of its time, a comrade's gift was taken away, and didn't just run out in a faster fight.</summary>
    private const float LeastOfGift = 0.8f;

    /// <summary>One refit adds so little that a minute would hardly show it.</summary>
    private const int ManyRefits = 20;

    /// <summary>The mark by which the disc of a main skill rings, after longer than anybody stays unhurt here.</summary>
    private const int Stillness = 130300;

    /// <summary>No two are of one suit.</summary>
    private static readonly int[] Plain = [30011, 30022, 30033, 30044];

    /// <summary>One who heals, two of one guild, and one more in case that the wearer is one of them.</summary>
    private static readonly int[] Comrades = [Oda, Wren, Gantry, Ruby];

    private static IEnumerable<GirlData> Crew => DatasManager.Gets<GirlData>().Where(pilot => CrewRunner.Crew.Contains(pilot.ID));

    /// <summary>What her weapon has got by refits.</summary>
    private List<ProtoAttribute> Refits { get; init; } = [];

    public static new IEnumerable<Outfit> All() =>
    [
        .. DatasManager.Gets<WidgetData>().Where(piece => piece.FeatureSkill is [> 0, ..]).Select(OfPiece),
        .. DatasManager.Gets<SuitData>().SelectMany(OfSuit),
        .. Crew.SelectMany(OfMasteries),
        .. Crew.Select(OfPassives),
        .. DatasManager.Gets<VicePropertyValueData>().Where(row => row.ValueType != ViceValueType.None).Select(OfRefit),
    ];

    /// <summary>Pilots who can wear it, and to whom it doesn't belong. The last of them heals.</summary>
    public static int[] StrangersTo(SuitData suit) =>
        [.. ((int[])[Mio, Sable, Wren]).Where(pilot => !suit.SuitGirlID.Contains(pilot))];

    public override IEnumerable<string> Refute(Battleground ground)
    {
        var worn = Pilots.ToDictionary(pilot => pilot, pilot => new Lazy<StagedMinute>(() => Fight(ground, pilot)));
        foreach (var perk in Perks)
        {
            List<string> faults = [];
            foreach (var pilot in Pilots)
            {
                var with = worn[pilot].Value;
                var restore = perk.Empty();
                var without = Fight(ground, pilot);
                restore();
                faults = [.. Compare(perk, with, without)];
                if (faults is [])
                    break;
            }

            foreach (var fault in faults)
                yield return fault;
        }
    }

    private static IEnumerable<string> Compare(Perk perk, StagedMinute with, StagedMinute without)
    {
        if (with.Story == without.Story)
            yield return $"{perk.Name} changes nothing: {perk.Words}";
        foreach (var (gift, seconds) in without.Gifts)
        {
            if (with.Gifts.GetValueOrDefault(gift) < LeastOfGift * seconds)
                yield return $"{perk.Name} takes 「{DatasManager.Get<BuffData>(gift)!.Name}」 of a comrade away: {perk.Words}";
        }
    }

    private static Outfit OfPiece(WidgetData piece)
    {
        int[] pieces = [.. Plain, 0];
        pieces[(int)piece.EquipType] = piece.ID;
        return new(piece.Name, [Mio], [.. pieces.Where(id => id > 0)], [.. piece.FeatureSkill.SelectMany(PerksOf)]);
    }

    private static IEnumerable<Outfit> OfSuit(SuitData suit)
    {
        yield return new(suit.SuitName, StrangersTo(suit), [.. suit.Pieces],
        [
            .. PerksOf(suit, suit.Suit2Desc, suit.Suit2Add, suit.Suit2Skills),
            .. PerksOf(suit, suit.Suit4Desc, suit.Suit4Add, suit.Suit4Skills),
        ]);
        if (suit.SuitType == SuitType.Exclusive)
        {
            yield return new(
                suit.SuitName, suit.SuitGirlID, [.. suit.Pieces], [.. PerksOf(suit, suit.Suit5Desc, suit.Suit5Add, suit.Suit5Skills)]);
        }
    }

    /// <summary>With each weapon of her kind, and then with the armour of hers.</summary>
    private static IEnumerable<Outfit> OfMasteries(GirlData pilot)
    {
        foreach (var weapon in OfKind(pilot.WeaponRecommend))
        {
            yield return new(
                $"{pilot.Name}・{weapon.Name}", [pilot.ID], [weapon.ID, .. Plain[1..]], [.. PerksOf(pilot.ExpertSkillWeapeon)]);
        }

        EquipSubType[] kinds = [pilot.WeaponRecommend, pilot.ChestRecommend, pilot.LegRecommend, pilot.BagRecommend];
        yield return new(
            pilot.Name, [pilot.ID], [.. kinds.Select(kind => OfKind(kind).First().ID)], [.. PerksOf(pilot.ExpertSkillEquip)]);
    }

    /// <summary>Her passives, with a weapon of her kind. Main skills have tests of their own, and so has what only they ask for.</summary>
    private static Outfit OfPassives(GirlData pilot)
    {
        var slots = DatasManager.Get<GirlSkinData>(pilot.BasicSkin)!.SkillArray;
        var passives = Enumerable.Range(1, slots.GetLength(0) - 1)
            .Select(slot => DatasManager.DataUtils.GetSkillArrayData(slots[slot, 0], OwnSquad.SkillLevel)!.SkillID);
        return new(
            pilot.Name, [pilot.ID], [OfKind(pilot.WeaponRecommend).First().ID, .. Plain[1..]],
            [.. passives.SelectMany(PerksOf).Where(perk => !perk.Name.EndsWith($"{Stillness}"))]);
    }

    private static IEnumerable<WidgetData> OfKind(EquipSubType kind) =>
        DatasManager.Gets<WidgetData>().Where(piece => piece.EquipSubType == kind && piece.SuitID > 0);

    private static Outfit OfRefit(VicePropertyValueData row)
    {
        var least = row.ValueMin * (row.IfWidgetLevel ? OwnSquad.Level : 1);
        List<ProtoAttribute> refits = [new() { AttributeName = row.ViceProperty, AttributeValue = ManyRefits * least }];
        var perk = new Perk(row.ViceProperty, row.PropertyDesc, () =>
        {
            var attribute = refits[0];
            refits.Clear();
            return () => refits.Add(attribute);
        });
        return new("改裝", [Mio], Plain, [perk]) { Refits = refits };
    }

    private static IEnumerable<Perk> PerksOf(int skill) =>
        Perk.Of(skill, DatasManager.Get<TrunkSkillData>(skill)?.TrunkSkillDesc ?? "");

    private static IEnumerable<Perk> PerksOf(SuitData suit, string words, PropertyValues adds, int[] skills) =>
        Perk.Of(suit.SuitName, words, adds).Concat(skills.SelectMany(skill => Perk.Of(skill, words)));

    private StagedMinute Fight(Battleground ground, int pilot)
    {
        OwnSquad.Disband();
        var mecha = OwnSquad.Join(pilot, Pieces);
        DataCenter.Data.Widgets[mecha.Widgets[WidgetType.Weapon]].DeputyAttributes.AddRange(Refits);
        foreach (var comrade in Comrades.Where(id => id != pilot).Take(CrewRunner.Team - 1))
            OwnSquad.Join(comrade, Plain);

        var minute = new StagedMinute();
        return ground.Fight(Fighter.Idle, seed: 1, StagedMinute.Sortie(), _ => minute, battle =>
        {
            minute.Watch(battle);
            if (minute.IsOver)
                battle.levelController.levelStatus = LevelStatus.Won;
        });
    }
}
