namespace Tideward.Battles.Weapons;

/// <summary>
/// Dresses the mecha of the equipment manager on its node, in the battle and on pages: as one figure when the pilot's suit has one,
/// otherwise piece by piece.
/// </summary>
public class EquipChanger : Component
{
    private EquipManager equipManager = null!;
    private Node equipContainer = null!;
    private IEquipChanger? changer;

    public int GirlID { get; private set; }

    /// <summary>For a page that shows which piece has arrived. A suit of one figure never raises it.</summary>
    public event Action<UnitEquip>? OnEquipLoaded;

    public IEquipChanger? GetIEquipChanger() => changer;

    public bool isAllInOne() => changer is AllInOneEquipChanger;

    /// <summary>Pieces that the pilot already wears stay as they are.</summary>
    public void InitEquipsByPlayerData(GirlCreation creation)
    {
        GirlID = creation.girlID;
        if (creation.HasOnePieceModel
            && Use(new AllInOneEquipChanger(equipManager, equipContainer), ArmorFormType.AllInOne)
                .InitEquipsByPlayerData(creation))
            return;

        if (changer is not MultiMovieEquipChanger pieces)
        {
            pieces = new MultiMovieEquipChanger(equipManager, equipContainer);
            pieces.OnEquipLoaded += piece => OnEquipLoaded?.Invoke(piece);
            Use(pieces, ArmorFormType.MultiMovie);
        }

        pieces.InitEquipsByPlayerData(creation);
    }

    /// <summary>Null when the piece cannot be loaded, and for a suit of one figure.</summary>
    public UnitEquip? SetEquipID(int ID, ProtoWidget? widget = null) =>
        (changer as MultiMovieEquipChanger)?.SetEquipID(ID, widget);

    public void DestroyEquip(EquipPartType type) => changer?.DestroyEquip(type);

    public void DestroyAllEquips() => changer?.DestroyAllEquips();

    /// <summary>A suit of one figure pulses by its weapon, whatever the slot.</summary>
    public void SetSelectEquip(WidgetType slot) => equipManager.selectEquip = isAllInOne()
        ? equipManager.weapon
        : slot <= WidgetType.Back ? equipManager.GetEquipByType((EquipType)slot) : null;

    public void ClearSelectEquip() => equipManager.selectEquip = null;

    protected override void OnCreate()
    {
        equipManager = Node.Get<EquipManager>()!;
        equipContainer = Node.Find(nameof(GameObjectName.Anime)) ?? new Node(nameof(GameObjectName.Anime), Node);
        equipContainer.Name = nameof(GameObjectName.Equips);
    }

    private IEquipChanger Use(IEquipChanger builder, ArmorFormType form)
    {
        changer?.DestroyAllEquips();
        equipManager.formType = form;
        return changer = builder;
    }
}
