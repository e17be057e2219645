using System.Buffers.Binary;
using System.IO.Compression;
using System.Text;
using Tideward.Core;

namespace Tideward.Tools;

/// <summary>
/// Writes a PNG of 256 colours, which takes a quarter of the bytes. Flat drawings lose nothing that can be seen: their plain colours
/// stay, and only the mixed ones along edges move a little.
/// </summary>
internal static class PalettePng
{
    private const int Colours = 256;
    private const int Rounds = 3;

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <param name="pixels">RGBA with straight alpha.</param>
    public static byte[] Write(uint[] pixels, int width, int height)
    {
        var shades = pixels.CountBy(pixel => pixel).Select(count => new Shade(count.Key, count.Value)).ToArray();
        var palette = Choose(shades);
        var indices = shades.ToDictionary(shade => shade.Pixel, shade => (byte)shade.Entry);
        var rows = new byte[height * (width + 1)];
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++)
                rows[y * (width + 1) + 1 + x] = indices[pixels[y * width + x]];
        }

        using var file = new MemoryStream();
        file.Write(Signature);
        var header = new byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 3);
        Chunk(file, "IHDR", header);
        Chunk(file, "PLTE", [.. palette.SelectMany(colour => new[] { (byte)colour, (byte)(colour >> 8), (byte)(colour >> 16) })]);
        Chunk(file, "tRNS", [.. palette.Select(colour => (byte)(colour >> 24))]);
        Chunk(file, "IDAT", Pack(rows));
        Chunk(file, "IEND", []);
        return file.ToArray();
    }

    /// <summary>Splits the shades where they differ most, then lets each find its nearest entry.</summary>
    private static uint[] Choose(Shade[] shades)
    {
        List<Group> groups = [new(shades)];
        while (groups.Count < Colours && groups.MaxBy(group => group.Spread) is { Spread: > 0 } widest)
        {
            groups.Remove(widest);
            groups.AddRange(widest.Split());
        }

        Vector4[] entries = [.. groups.Select(group => group.Mean)];
        for (var round = 0; round < Rounds; round++)
        {
            Parallel.ForEach(shades, shade => shade.Entry = Nearest(entries, shade.Colour));
            foreach (var group in shades.GroupBy(shade => shade.Entry))
                entries[group.Key] = new Group([.. group]).Mean;
        }

        return [.. entries.Select(ToPixel)];
    }

    private static int Nearest(Vector4[] entries, Vector4 colour)
    {
        var (best, least) = (0, float.MaxValue);
        for (var i = 0; i < entries.Length; i++)
        {
            var distance = Vector4.DistanceSquared(entries[i], colour);
            if (distance < least)
                (best, least) = (i, distance);
        }

        return best;
    }

    private static uint ToPixel(Vector4 colour)
    {
        var plain = colour.W > 0 ? colour / colour.W * byte.MaxValue : colour;
        static uint Byte(float value) => (uint)Math.Clamp(MathF.Round(value), 0, byte.MaxValue);
        return Byte(plain.X) | Byte(plain.Y) << 8 | Byte(plain.Z) << 16 | Byte(colour.W) << 24;
    }

    private static byte[] Pack(byte[] rows)
    {
        using var packed = new MemoryStream();
        using (var stream = new ZLibStream(packed, CompressionLevel.SmallestSize))
            stream.Write(rows);
        return packed.ToArray();
    }

    private static void Chunk(Stream file, string name, byte[] data)
    {
        byte[] body = [.. Encoding.ASCII.GetBytes(name), .. data];
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(body);
        BinaryPrimitives.WriteUInt32BigEndian(number, CRC32.crc32(body));
        file.Write(number);
    }

    /// <summary>One colour of the picture, multiplied by its alpha: what is hardly seen counts little.</summary>
    private sealed class Shade(uint pixel, int count)
    {
        public uint Pixel => pixel;
        public int Count => count;
        public int Entry { get; set; }

        public Vector4 Colour { get; } = new Vector4(
            (byte)pixel * (pixel >> 24) / 255f, (byte)(pixel >> 8) * (pixel >> 24) / 255f, (byte)(pixel >> 16) * (pixel >> 24) / 255f,
            pixel >> 24);
    }

    private sealed class Group
    {
        private readonly Shade[] shades;
        private readonly int axis;

        public Group(Shade[] shades)
        {
            this.shades = shades;
            float count = shades.Sum(shade => (long)shade.Count);
            Mean = shades.Aggregate(Vector4.Zero, (sum, shade) => sum + shade.Colour * (shade.Count / count));
            var spread = shades.Aggregate(Vector4.Zero, (sum, shade) =>
            {
                var away = shade.Colour - Mean;
                return sum + away * away * shade.Count;
            });
            axis = Enumerable.Range(0, 4).MaxBy(i => spread[i]);
            Spread = shades.Length > 1 ? spread[axis] : 0;
        }

        public Vector4 Mean { get; }

        public float Spread { get; }

        public IEnumerable<Group> Split() =>
            shades.GroupBy(shade => shade.Colour[axis] > Mean[axis]).Select(half => new Group([.. half]));
    }
}
