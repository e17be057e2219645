namespace Tideward.Battles.Weapons;

/// <summary>Builds a mecha from one template for each piece, and joins the pieces at their bones.</summary>
public sealed class MultiMovieEquipChanger(EquipManager equipManager, Node equipContainer) : IEquipChanger
{
    private static readonly WidgetType[] Slots = [WidgetType.Weapon, WidgetType.Lorica, WidgetType.Legs, WidgetType.Back];

    private readonly Dictionary<EquipPartType, UnitEquip> pieces = [];

    /// <summary>A piece that was asked for has arrived, whether it is new or was already worn.</summary>
    public event Action<UnitEquip>? OnEquipLoaded;

    public bool InitEquipsByPlayerData(GirlCreation creation)
    {
        foreach (var slot in Slots)
        {
            var widget = creation.protoWidgets.GetValueOrDefault(slot);
            Wear(widget is { WidgetConfigId: not 0 } ? new EquipInfo(widget, null) : Bare(EmptyModelOf(slot)));
        }

        if (creation.girlSkinData is { ModelID: > 0 } skin)
            Wear(Bare(skin.ModelID));
        else
            TakeOff(EquipPartType.Pilot);
        Join();
        return true;
    }

    /// <summary>Puts a piece in place of the one of its type. A piece that cannot be loaded leaves that place empty.</summary>
    public UnitEquip? SetEquipID(int ID, ProtoWidget? widget = null)
    {
        var piece = Wear(widget is null ? Bare(ID) : new EquipInfo(widget, null));
        Join();
        return piece;
    }

    public void DestroyEquip(EquipPartType type)
    {
        TakeOff(type);
        Join();
    }

    public void DestroyAllEquips()
    {
        foreach (var type in pieces.Keys.ToArray())
            TakeOff(type);
        Join();
    }

    /// <summary>The equipment rows 1 to 4 are the bare frame that shows in a slot without a widget.</summary>
    private static int EmptyModelOf(WidgetType slot) => (int)slot + 1;

    private static EquipInfo Bare(int model) => new(widget: null, DatasManager.Get<EquipData>(model));

    private UnitEquip? Wear(EquipInfo info)
    {
        if (info.equipData is null)
            return null;

        var piece = pieces.GetValueOrDefault(info.type) is { } worn && worn.ID == info.ID ? worn : Load(info);
        if (piece is not null)
            OnEquipLoaded?.Invoke(piece);
        return piece;
    }

    private UnitEquip? Load(EquipInfo info)
    {
        TakeOff(info.type);
        if (Game.Load<Template>(info.prefab, isTemp: !Battle.HasInstance) is not { } template)
        {
            Log.Error($"未加载到装备{info.ID}的资源!");
            return null;
        }

        var piece = template.Spawn(equipContainer).GetOrAdd<MultiMovieEquip>();
        piece.Init(info);
        return pieces[info.type] = piece;
    }

    private void TakeOff(EquipPartType type)
    {
        if (!pieces.Remove(type, out var piece))
            return;

        piece.Node.Active = false;
        piece.Node.Destroy();
    }

    private void Join()
    {
        equipManager.UpdateBoneFollowers();
        equipManager.UpdateAllChildrenComponents();
    }
}
