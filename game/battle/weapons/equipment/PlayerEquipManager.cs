/*
 * Builds a pilot's figure from her GirlCreation and passes what its pieces are worth on to the
 * unit. LoadEquips comes first, since it stores the creation that AddSkills reads and builds the
 * pieces that OnUnitInited looks up.
 */
namespace Tideward.Battles.Weapons;

/// <summary>The equipment of a pilot's unit: builds her mecha, and gives the unit its solidness, its AI and its skills.</summary>
public class PlayerEquipManager : EquipManager
{
    public GirlCreation GirlCreation { get; private set; } = null!;
    public IEquipChanger changer { get; private set; } = null!;

    public int GrilID => GirlCreation.girlID;

    /// <summary>Whether the pilot's own suit is activated, which changes her skills.</summary>
    public bool IsAllInOne => GirlCreation.isActived;

    public virtual void LoadEquips(GirlCreation girlCreation, Action? callBack)
    {
        GirlCreation = girlCreation;
        Node.Name = $"{GameObjectName.Player0}{GrilID}";
        var wardrobe = CreateEquipChanger();
        wardrobe.InitEquipsByPlayerData(girlCreation);
        changer = wardrobe.GetIEquipChanger()!;
        // The changer is already set when the unit resets. The callback is handed to the unit, so
        // it is not called here for a figure without one.
        unit?.Reset(callBack);
        IsReady = true;
    }

    public override void OnUnitInited()
    {
        base.OnUnitInited();
        // The legs alone decide the solidness; without legs it is 0.
        solidness = GetEquipByType(EquipPartType.Leg)?.equipInfo.hitGradeResist ?? 0;
        foreach (var fsm in equipFSMs)
            fsm.solidness = solidness;

        // Battles between players and country wars take the AI from the equipment info, others
        // from the weapon's own row.
        if (unit is PlayerUnit player && weapon?.equipInfo is { Arm: { } arm } info)
            player.aiType = Battle.IsPVPStage || Battle.IsCountryWar ? info.PVPWeaponAI! : arm.weaponAI;

        // Raised after solidness and AI are set, so listeners find them in place.
        eventDispatcher.DispatchEvent(UnitEvent.INITED_EQUIP_UI);
        AttackFSMs.ForEach(fsm => fsm.eventDispatcher.DispatchEvent(UnitEquipEvent.CREATE_OUTARMBULLET));
        eventDispatcher.DispatchEvent(UnitEvent.INITED_EQUIP, Node);
    }

    public override void AddSkills()
    {
        ListPieceSkills();
        var girl = GirlCreation.protoGirl;
        // An activated suit swaps each unlocked skill for the exclusive one of the same row.
        var own = GirlTools.GetUnlockedSkillArrayDatas(girl).Select(row => IsAllInOne ? row.ExclusiveSkillID : row.SkillID);
        var features = GirlCreation.GetWidgetDatas().OrderBy(row => row.EquipType).SelectMany(row => row.FeatureSkill);
        var suits = SuitPropertyTool.GetSuitSkills(GirlCreation.protoWidgets.Values, girl);
        var all = own.Concat(features).Concat(suits).Concat(DataTools.GetGirlTalentSkill(girl, GirlCreation.girlData));
        // Cleared first, so that a second call replaces the skills instead of doubling them.
        unit!.skillManager.Clear();
        // Ids without a TrunkSkillData row are dropped here.
        unit.skillManager.CreateSkills([.. all.Where(DatasManager.Has<TrunkSkillData>)]);
        SetAllEquipFSM(fsm => (fsm as BaseShootFSM)?.CreateEquipSkills());
    }

    protected virtual EquipChanger CreateEquipChanger() => Node.GetOrAdd<EquipChanger>();

    protected void ListPieceSkills()
    {
        skillIDs.Clear();
        skillIDs.AddRange(equips.SelectMany(equip => equip.equipInfo.skillIDs));
    }
}
