/*
 * Turns the camp table into lookups by camp number. Reset builds one Relations per row, holding
 * the enemies and friends both as arrays to walk through and as bit masks for the yes-or-no
 * questions. Everything else reads from that, so Reset, which OnCreate calls, has to run first.
 */
namespace Tideward.Battles.Flow;

/// <summary>Answers who fights whom. A camp without a row has neither enemies nor friends.</summary>
public sealed class CampManager : Component
{
    /// <summary>
    /// Holds only while PVP is the last member of the enum, since camps are used as array indices.
    /// </summary>
    public const int CampCount = (int)Camp.PVP + 1;

    private readonly Relations[] camps = new Relations[CampCount];

    public Camp[] AllCamps { get; private set; } = [];

    public bool IsOpponent(Camp selfCamp, Camp targetCamp) => (camps[(int)selfCamp].OpponentBits >> (int)targetCamp & 1) != 0;

    public bool IsAlly(Camp selfCamp, Camp targetCamp) => (camps[(int)selfCamp].AllyBits >> (int)targetCamp & 1) != 0;

    /// <summary>
    /// Hands out the held array itself, so callers must not write to it; the bit masks would not
    /// follow.
    /// </summary>
    public Camp[] GetOpponentCamps(Camp camp) => camps[(int)camp].Opponents;

    public Camp[] GetAllyCamps(Camp camp) => camps[(int)camp].Allies;

    /// <summary>Those of its enemies' bodies.</summary>
    public LayerMask GetOpponentLayers(Camp camp)
    {
        var layers = 0;
        foreach (var foe in GetOpponentCamps(camp))
            layers |= 1 << GetLayerByCamp(foe);
        return layers;
    }

    public int GetLayerByCamp(Camp camp) => camps[(int)camp].Row.layerIndex;

    public int GetBulletLayerByCamp(Camp camp) => camps[(int)camp].Row.bulletLayerIndex;

    public void SetLayerByCamp(Node target, Camp camp, bool isBullet = false, bool setChildren = false)
    {
        var layer = isBullet ? GetBulletLayerByCamp(camp) : GetLayerByCamp(camp);
        if (setChildren)
            target.SetLayerDeep(layer);
        else
            target.Layer = layer;
    }

    public void Reset()
    {
        var rows = Game.GetStaticDatas<CampData>();
        // All camps first share one empty entry, so a camp without a row gets empty arrays and
        // layer 0 instead of a null.
        Array.Fill(camps, new Relations(new CampData()));
        foreach (var row in rows)
            camps[(int)row.camp] = new Relations(row);
        AllCamps = Array.ConvertAll(rows, row => row.camp);
    }

    protected override void OnCreate() => Reset();

    private sealed class Relations(CampData row)
    {
        public CampData Row => row;
        public Camp[] Opponents { get; } = [.. row.opponents];
        public Camp[] Allies { get; } = [.. row.allys];
        public int OpponentBits { get; } = BitsOf(row.opponents);
        public int AllyBits { get; } = BitsOf(row.allys);

        /// <summary>
        /// Evil (3) and ChaoticEvil (5) give 8 + 32 = 40, and 40 &gt;&gt; 3 &amp; 1 is 1 for Evil.
        /// </summary>
        private static int BitsOf(List<Camp> camps) => camps.Aggregate(0, (bits, camp) => bits | 1 << (int)camp);
    }
}
