namespace Tideward.Battles.Weapons;

/// <summary>
/// Builds a mecha from one template. Below its skeleton stands a child for each piece, named after its
/// <see cref="EquipPartType"/>; the pieces play on tracks of their own.
/// </summary>
public sealed class AllInOneEquipChanger(EquipManager equipManager, Node equipContainer) : IEquipChanger
{
    private Node? model;

    public bool InitEquipsByPlayerData(GirlCreation creation) =>
        creation is { HasOnePieceModel: true, MachineArmorData: { } armour }
        && InitEquips(armour, creation);

    /// <summary>The pieces are one figure, so they go together.</summary>
    public void DestroyEquip(EquipPartType type) => DestroyAllEquips();

    public void DestroyAllEquips()
    {
        model?.Active = false;
        model?.Destroy();
        model = null;
        equipManager.UpdateAllChildrenComponents();
    }

    private bool InitEquips(MachineArmorData armour, GirlCreation creation)
    {
        DestroyAllEquips();
        var worn = creation.GetWidgetDatas();
        var ids = creation.girlSkinData.MachineArmorModel1;
        var rows = ids.Select(id => DatasManager.Get<EquipData>(id)).OfType<EquipData>().ToList();
        var prefab = rows.Find(row => row.prefab != "")?.prefab;
        model = prefab is null ? null : Game.Load<Template>(prefab, isTemp: !Battle.HasInstance)?.Spawn(equipContainer);
        if (model?.GetBelow<Skeleton>()?.Node is not { } figure || rows.Exists(row => figure.Find($"{row.type}") is null))
        {
            Log.Error($"The one-piece armour {armour.ID} needs a template {prefab} with a skeleton, and a child for each piece.");
            DestroyAllEquips();
            return false;
        }

        var movie = figure.GetOrAdd<SpineMovieClip>();
        foreach (var row in rows)
        {
            var piece = worn.Find(widget => GirlCreation.ConvertEnumEquipTypeToEquipType(widget.EquipType) == row.type);
            figure.Find($"{row.type}")!.Add<MultiChannelMovieEquip>().Init(new EquipInfo(armour, row, piece), movie);
        }

        equipManager.UpdateAllChildrenComponents();
        return true;
    }
}

/// <summary>A piece of a one-piece armour, which shares its clip with the others.</summary>
public sealed class MultiChannelMovieEquip : UnitEquip
{
    private SpineMovieClip shared = null!;

    public void Init(EquipInfo info, SpineMovieClip movie)
    {
        shared = movie;
        Init(info);
    }

    protected override void AddMovieClips(EquipInfo info) => movies = [shared];
}
