/*
 * Works out which templates, pictures and behaviour trees a stage, a pilot or a monster calls for,
 * without creating a unit. The public Add methods look rows up and hand them to AddAllIn, which
 * walks an object's public fields and comes back through AddColumn when a field holds the ids of
 * other rows. AddUnmarkedReferences adds what the fields alone do not show and may start further
 * walks. One instance gathers across calls: the results and the set of visited objects are shared
 * and not cleared, so read the three collections once the calls are done.
 */
using System.Collections;
using System.Reflection;

namespace Tideward.Battles.Flow;

/// <summary>
/// Gathers the templates and trees that rows name, following their references from row to row.
/// It reads rows by their fields, so a new action or column is preloaded without a word here.
/// </summary>
public sealed class PreloadList
{
    private const int SpareShells = 1;
    private const int SpareShields = 2;

    /// <summary>
    /// A column marked for some other single table is not followed, so its rows are walked only if
    /// that table is listed here.
    /// </summary>
    private static readonly Type[] FollowedTables = [typeof(BuffData), typeof(BulletData), typeof(TrunkSkillData)];

    /// <summary>
    /// AddAllIn opens the fields of types from these two assemblies only, which keeps the walk out
    /// of framework objects.
    /// </summary>
    private static readonly Assembly[] Floors = [typeof(BaseData).Assembly, typeof(PreloadList).Assembly];

    /// <summary>
    /// Compared by reference: an object reached by two paths is walked once, and a cycle of
    /// references comes to an end.
    /// </summary>
    private readonly HashSet<object> seen = new(ReferenceEqualityComparer.Instance);

    /// <summary>With the number of spares to make, in the order met.</summary>
    public OrderedDictionary<string, int> Templates { get; } = [];

    public SortedSet<string> Pictures { get; } = new(StringComparer.Ordinal);

    public SortedSet<string> Trees { get; } = new(StringComparer.Ordinal);

    /// <summary>
    /// Spares add up over calls: a name added with 1, then 0, then 2 ends at 3, and one added only
    /// with 0 is still listed. Null and empty names are dropped here, so callers need not check.
    /// </summary>
    public void AddTemplate(string? name, int spares = 0)
    {
        if (!string.IsNullOrEmpty(name))
            Templates[name] = Templates.GetValueOrDefault(name) + spares;
    }

    public void AddScript(StagePartData script)
    {
        var plans = script.Nodes.OfType<StagePartData.Monsters>()
            .Select(step => DatasManager.TryGet1<ChuguaiData>(step.ChuguaiID));
        foreach (var wave in plans.SelectMany(plan => plan?.MonstersList ?? []))
        {
            // The born point's own tree wins over the wave's. If both are empty, AddTree ignores
            // the name and only the model's tree is added.
            foreach (var point in wave.BornPoints)
                AddMonster(point.monsterID, point.SingleAI.Length > 0 ? point.SingleAI : wave.SingleAI);
            if (wave.LeaderId > 0)
                AddTemplate(BattleCommonResources.LeaderSign.asset);
        }

        if (script.ProtectIndexs.Count > 0)
            AddTemplate(BattleCommonResources.ProtectTargetSign.asset);

        var dialogs = script.Nodes.OfType<StagePartData.Plots>().SelectMany(step => step.PlotDatas)
            .OfType<PlotData.PlotDialog>().Select(step => DatasManager.TryGet1<DialogActionDatas>(step.ID));
        foreach (var name in dialogs.SelectMany(dialog => dialog?.GetAssetPaths() ?? []))
            AddTemplate(name);
    }

    public void AddPilot(GirlCreation? pilot)
    {
        if (pilot is not { protoGirl: not null, girlSkinData: { } skin })
            return;
        Pictures.UnionWith(new[] { skin.Cartoon, skin.StageHeadIcon }.Where(name => name.Length > 0));
        var pieces = pilot.protoWidgets.Values.Select(piece => DatasManager.TryGet1<WidgetData>(piece.WidgetConfigId))
            .OfType<WidgetData>().ToList();

        // An accessory has no place on the mecha.
        var models = pieces.Where(piece => piece.EquipType != EquipType.Accessory).Select(piece => piece.Model);
        // A one-piece model replaces the separate pieces, so their models are left out; otherwise
        // the skin's own model joins them.
        AddRows<EquipData>(pilot.HasOnePieceModel ? skin.MachineArmorModel1 : [.. models, skin.ModelID]);
        AddRows<TrunkSkillData>(pieces.SelectMany(piece => piece.FeatureSkill));
        AddRows<TrunkSkillData>(GirlTools.GetUnlockedSkillArrayDatas(pilot.protoGirl)
            .Select(slot => pilot.isActived ? slot.ExclusiveSkillID : slot.SkillID));
    }

    /// <summary>The moment of a pilot's great skill.</summary>
    public void AddStance(GirlSkinData skin)
    {
        foreach (var name in new[] { skin.Stance, skin.Afar }.Where(Game.HasResource))
            AddTemplate(name, spares: 1);
    }

    /// <summary>
    /// Adds nothing unless both the row and its model exist. A monster met again still offers its
    /// tree, which can differ between born points, while AddAllIn stops at rows it has seen; that
    /// also ends the recursion when a monster summons its own kind.
    /// </summary>
    public void AddMonster(int id, string tree = "")
    {
        if (Row<MonsterData>(id) is not { } row || Row<MonsterModelData>(row.ModelID) is not { } model)
            return;
        if (string.IsNullOrEmpty(model.prefab))
            Log.Error($"怪物[{id}模型ID:{model.ID}]预制物为空");
        AddTemplate(model.prefab);
        AddTree(tree);
        AddTree(model.ai);
        AddAllIn(row);
        AddAllIn(model);
    }

    public void AddAllIn(object? value)
    {
        // Plain values end the walk before they reach the set of seen objects, since they can
        // refer to nothing.
        if (value is null or string or Enum || value.GetType().IsPrimitive || !seen.Add(value))
            return;
        AddUnmarkedReferences(value);
        if (value is IEnumerable items)
        {
            // A dictionary is walked by its values alone; its keys are left out.
            foreach (var item in (items as IDictionary)?.Values ?? items)
                AddAllIn(item);
        }
        else if (value is not Component && Floors.Contains(value.GetType().Assembly))
        {
            foreach (var column in value.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
                AddColumn(column, column.GetValue(value));
        }
    }

    private static T? Row<T>(int id) where T : BaseData => (T?)Row(typeof(T), id);

    private static BaseData? Row(Type table, int id)
    {
        var row = DatasManager.Tables.Find(table, id);
        // An id of zero or less counts as no reference, so only a missing positive id is logged.
        if (row is null && id > 0)
            Log.Error($"没有找到{table.Name}:{id}");
        return row;
    }

    private void AddColumn(FieldInfo column, object? value)
    {
        // Matches a column that names exactly one table. Without the mark, or with several tables,
        // the value itself is walked, and bare ids then stop in AddAllIn as primitives.
        if (column.GetCustomAttribute<RefersToAttribute>() is not { Tables: [var table] })
        {
            AddAllIn(value);
        }
        else if (FollowedTables.Contains(table))
        {
            // A single id and a list take the same path: 7 becomes [7], and a value of another
            // type yields nothing.
            foreach (var id in value is int one ? [one] : value as IEnumerable<int> ?? [])
                AddAllIn(Row(table, id));
        }
    }

    /// <summary>
    /// AddAllIn calls this after its check for seen objects, so the spares of one object are
    /// counted once, however many paths lead to it.
    /// </summary>
    private void AddUnmarkedReferences(object value)
    {
        switch (value)
        {
            case PrefabData template:
                AddTemplate(template.asset);
                break;
            case SkillEffectData.CutinCameraData shot:
                AddTemplate(shot.cutinName, spares: 1);
                break;
            case ShowAlarmAreaSign alarm:
                AddTemplate(alarm.Look.asset);
                break;
            case DragToBomb:
                AddTemplate(BattleCommonResources.AimArea.asset);
                break;
            case TapScreenToDamageEnemies:
                AddTemplate(BattleCommonResources.Aim.asset);
                AddTemplate(BattleCommonResources.TapBullet.asset, spares: 1);
                break;
            case BulletLockGroundPositionMoveData:
                AddTemplate(BulletLockGroundPositionMove.GroundSign);
                break;
            case AttackComData attack:
                // Each attack adds its own spares, so three attacks that eject the same shell ask
                // for three.
                foreach (var ejected in (attack.ShellData?.resourceIDs ?? []).Concat(attack.ClipData?.resourceIDs ?? []))
                    AddTemplate(ejected.asset, SpareShells);
                break;
            case ShieldEffectDisplayData shield:
                AddTemplate(shield.effectID?.asset, SpareShields);
                break;
            case CreateMonsterForUnit summon:
                AddMonster(summon.monsterID);
                break;
            case MonsterModelData model:
                AddRows<SkillEffectData>(model.skills);
                AddRows<BuffData>(model.passiveSkillIDs);
                break;
            case TrunkSkillData skill:
                AddRows<SkillEffectData>([skill.SkillActionEffect]);
                AddRows<SkillSpecialEffectData>(skill.SkillSpecialEffectID);
                break;
            case SkillSpecialEffectData { AddEffectPara: [var buff, ..] } effect
                when (int)effect.AddEffectType == (int)AddEffectType.AddBuff:
                AddRows<BuffData>([(int)buff]);
                break;
            case BuffData buff:
                if (buff.BuffIcon is not ("" or "0"))
                    Pictures.Add(buff.BuffIcon);
                AddRows<BuffEffectData>([buff.BuffArtEffectID]);
                break;
        }
    }

    private void AddRows<T>(IEnumerable<int> ids) where T : BaseData
    {
        foreach (var id in ids)
            AddAllIn(Row<T>(id));
    }

    private void AddTree(string? name)
    {
        // Trees.Add is false for a known name, so a tree is loaded and searched for buffs only
        // once. The name stays listed even if the load gives nothing.
        if (!string.IsNullOrEmpty(name) && Trees.Add(name) && Assets.Load<BehaviourTree>(name) is { } tree)
            AddRows<BuffData>(tree.ListTasks().OfType<UnitAddBuff>().Select(task => task.buffId.Value));
    }
}
