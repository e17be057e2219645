namespace Tideward.Tools;

/// <summary>
/// Lets each nature teach every pilot something. What a pilot's main nature teaches is written in its own table; of the others she
/// learns what suits the row in which she fights.
/// </summary>
internal sealed class NatureFeed : TableFeed
{
    public override IReadOnlyList<SourceFile> Inputs(SourceTree sources) => [];

    public override void Feed(IReadOnlyList<SourceFile> inputs, TableCompiler tables)
    {
        var written = tables.Rows<MCVNatureUnlockSkillData>().ToList();
        var id = written.Select(row => row.ID).DefaultIfEmpty().Max();
        foreach (var pilot in written.Select(row => row.GirlID).Distinct())
        {
            if (tables.Find<GirlData>(pilot) is not { } row)
                continue;
            var place = (int)DataTools.GetProfessionDistance(row.ProfessionType);
            foreach (var nature in tables.Rows<MCVNatureIdData>().Where(IsNew))
            {
                for (var lesson = 0; lesson < nature.Lessons.GetLength(0); lesson++)
                {
                    tables.Add(new MCVNatureUnlockSkillData
                    {
                        ID = ++id,
                        GirlID = pilot,
                        NatureID = nature.ID,
                        NatureLevel = nature.Lessons[lesson, 0],
                        SkillID = nature.Lessons[lesson, place],
                    }, new Origin("MCVNatureIdData.table"));
                }
            }

            bool IsNew(MCVNatureIdData nature) => !written.Exists(known => known.GirlID == pilot && known.NatureID == nature.ID);
        }
    }
}
