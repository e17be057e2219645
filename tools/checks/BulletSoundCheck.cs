namespace Tideward.Tools;

/// <summary>Finds bullets that nobody has given a sound: without a row they hit in silence.</summary>
internal sealed class BulletSoundCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        var heard = content.Rows<BulletSoundData>().Select(row => row.ID).ToHashSet();
        return
            from bullet in content.Rows<BulletData>()
            where !heard.Contains(bullet.ID)
            select $"BulletData.table: row {bullet.ID}: There is no BulletSoundData {bullet.ID}.";
    }
}
