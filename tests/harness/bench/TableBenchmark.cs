using System.Diagnostics;

namespace Tideward.Harness.Bench;

/// <summary>A cold load of tables far larger than the game's, and the read of a unit's total.</summary>
public sealed class TableBenchmark : Benchmark
{
    private const int RowsPerTable = 25_000;
    private const int Reads = 100_000;

    public override IEnumerable<Figure> Measure()
    {
        var resources = LargeResources();
        GC.Collect();
        var watch = Stopwatch.StartNew();
        DatasManager.LoadNow(resources.GetValueOrDefault);
        yield return Figure.AtMost("load of 200,000 table rows", watch.Elapsed.TotalSeconds, 1.5, "s");

        var unit = new BasePropSource();
        unit.AddProps(BasePropSource.AnalysisPropValueStr("基础攻击,120;基础操控,50;操控攻击换算系数,1;攻击加成,0.05"));
        var reading = Samples.Of(() => Read(unit), runs: 20, warmUpRuns: 5);
        yield return Figure.AtMost("property read of a unit", reading.Median * 1000 / Reads, 1, "µs");
    }

    private static void Read(BasePropSource unit)
    {
        for (var i = 0; i < Reads; i++)
            unit.GetPropValue("总攻击");
    }

    private static Dictionary<string, byte[]> LargeResources() => new()
    {
        [DatasManager.Resources[0]] = BinaryObjects.ToBytes(
            Table(id => new GirllevelData { GirlId = id / 60, Level = id % 60, GirlProperty = Properties(id) }),
            Table(id => new ItemData { Name = $"{id}", Description = $"{id}", Icon = $"icon_{id}", UsedGetPara = [id, 1] }),
            Table(id => new SkillArrayData { ArrayID = id / 10, SkillLevel = id % 10, UpgradeItem = [id, 1] }),
            Table(id => new BattleValueData { ValueClassify = id / 100, ValueLevel = id % 100, MonsterPara = [1, 1, 1] }),
            new[] { new SystemConfigData { Key = "属性来源" } }),
        [DatasManager.Resources[1]] = BinaryObjects.ToBytes(
            Table(id => new WidgetMainPropertyData { WidgetLevel = id, WidgetBasicProperty = Properties(id) }),
            Table(id => new TrunkSkillData { TrunkSkillName = $"{id}", TrunkSkillDesc = $"{id}", SkillAggRatio = [2] }),
            Table(id => new MonsterData { Name = $"{id}", MonsterProperty = Properties(id) }),
            Table(id => new VoiceData { Text = $"{id}" })),
        [DatasManager.TextResource] =
            BinaryObjects.ToBytes(Enumerable.Range(1, RowsPerTable).ToDictionary(id => id, id => $"文字 {id}")),
    };

    private static PropertyValues Properties(int id) => new() { keys = [22, 26, 30], values = [id, id, id] };

    private static T[] Table<T>(Func<int, T> make) where T : BaseData =>
    [
        .. Enumerable.Range(1, RowsPerTable).Select(id =>
        {
            var row = make(id);
            row.ID = id;
            return row;
        }),
    ];
}
