using Vimra.Engine;

namespace Vimra.Game;

// The list of waves, with widgets only for those in sight.
public partial class UIToolStage
{
    /// <summary>Draws the script anew. Call it after each change of its waves.</summary>
    public void Refresh()
    {
        Measure();
        ShowRows(redrawsAll: true);
    }

    public void Toggle(WaveFile.Wave wave)
    {
        if (!openWaves.Remove(wave))
            openWaves.Add(wave);
        Refresh();
    }

    public bool IsOpen(WaveFile.Wave wave) => openWaves.Contains(wave);

    // The distance between two waves, and the room above the first.
    const float Gap = 8;
    const float Top = 4;

    // The waves whose cells are shown.
    readonly HashSet<WaveFile.Wave> openWaves = [];
    UIToolItemWave[] rows = [];

    // Where each wave begins, and behind them where the last one ends, in canvas units from the top.
    float[] tops = [0];

    void ToggleAll(bool isOpen)
    {
        openWaves.Clear();
        if (isOpen)
            openWaves.UnionWith(File!.Waves);
        Refresh();
    }

    /// <summary>Makes as many widgets as can be in sight at once.</summary>
    void MakeRows()
    {
        wave.SetActive(false);
        int count = (int)(scrollWave.Rect.Height / (UIToolItemWave.Closed + Gap)) + 2;
        rows = [.. Enumerable.Range(0, count).Select(_ => Node.Copy(wave, rectWaveContent))];
        foreach (var it in rows)
            it.Init(this);
    }

    /// <summary>Finds the place of each wave, for <see cref="ShowRows"/>. Open ones are higher.</summary>
    void Measure()
    {
        var waves = File!.Waves;
        tops = new float[waves.Count + 1];
        tops[0] = Top;
        for (int i = 0; i < waves.Count; i++)
            tops[i + 1] = tops[i] + UIToolItemWave.HeightOf(waves[i], IsOpen(waves[i])) + Gap;
        rectWaveContent.Rect.Height = Math.Max(scrollWave.Rect.Height, tops[^1] + Top);
    }

    void ScrollTo(float share)
    {
        scrollWave.StopMovement();
        scrollWave.Offset = new(0, share * Math.Max(0, rectWaveContent.Rect.Height - scrollWave.Rect.Height));
    }

    /// <summary>Gives each widget the wave that it has to show at the present place of the list.</summary>
    /// <param name="redrawsAll">Whether also the waves are drawn anew that are in sight already.</param>
    void ShowRows(bool redrawsAll)
    {
        if (File is null)
            return;
        float from = scrollWave.Offset.Y,
            way = rectWaveContent.Rect.Height - scrollWave.Rect.Height;
        ScrollBar_H.SetActive(way > 0);
        ScrollBar_H.SetQuietly(way > 0 ? from / way : 0);
        int first = Math.Max(0, Array.FindLastIndex(tops, it => it <= from));
        for (int i = 0; i < rows.Length; i++)
        {
            int at = CellGrid.PlaceOf(i, first, rows.Length);
            bool isThere = at < File.Waves.Count && tops[at] < from + scrollWave.Rect.Height;
            rows[i].SetActive(isThere);
            if (isThere)
                rows[i].Show(File.Waves[at], top: tops[at], from, seen: scrollWave.Rect.Height, redrawsAll);
            else if (redrawsAll)
                rows[i].Forget();
        }
    }
}
