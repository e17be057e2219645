namespace Tideward.Battles.Flow;

/// <summary>The sides of a battle. Who fights whom is in the <see cref="CampData"/> table.</summary>
public enum Camp
{
    None,
    Player,
    NeutralFriendly,
    Evil,
    NeutralEvil,
    ChaoticEvil,
    Destructible,
    PVP,
}

/// <summary>Whom a camp treats as enemy and as friend, and the layers of its units and bullets. Relations hold one way.</summary>
public sealed class CampData : BaseData
{
    public Camp camp;
    public int layerIndex;
    public int bulletLayerIndex;
    public List<Camp> opponents = [];
    public List<Camp> allys = [];
}
