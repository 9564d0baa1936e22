/*
 * Fills one reusable row from a wave entry and slides its marker to the entry's delay. Init must
 * run once before Show, which measures from the position Init stored, and Mark relies on the kind
 * of entry that Show found last.
 */
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>An entry on the time line of a wave: what it brings, and when.</summary>
public sealed class UIToolScoreRow : Component
{
    public Image rectBg;
    public ButtonObject btnBg;
    public Text txtName;
    public Text txtValue;
    public Text txtDelay;
    public Rect rectWhen;
    public Image beam;
    public Image chip;
    public Image img;

    public List<string>? Entry { get; private set; }

    public void Init(UIToolViewWave owner)
    {
        // Entry is read at the click, so a row that was filled again chooses its present entry.
        btnBg.fncOnClick = _ => owner.Choose(Entry);
        begin = rectWhen.Anchored.X;
    }

    public void Show(WaveFile file, List<string> row, IReadOnlyDictionary<int, ENEMY_DATA> enemies)
    {
        Entry = row;
        var act = file.ActOf(row);
        int number = file.ValueOf(row);
        brings = EnemyLooks.BringsEnemy(act);
        var enemy = brings ? enemies.GetValueOrDefault(number) : null;
        // Without a matching enemy, the entry's own type text stands in for the model name.
        txtName.Value = enemy?.model ?? file.Get(row, "Type");
        txtValue.Value = act == ACT_TYPE.SpeechCall ? EnemyLooks.Speaker(number) ?? $"{number}" : $"{number}";
        txtDelay.Value = file.Get(row, "enemy_show_delay");
        // Counted from begin, not from the present place, so repeated calls don't add up: a delay
        // of 2 gives begin plus two SecondWidth.
        rectWhen.Anchored = rectWhen.Anchored with
        {
            X = begin + file.Read(row).enemy_show_delay * UIToolViewWave.SecondWidth,
        };
        img.Sprite = EnemyLooks.Picture(enemy);
        img.SetActive(img.Sprite is not null);
    }

    public void Mark(bool isChosen)
    {
        rectBg.SetActive(isChosen);
        // Entries that bring no enemy have the accent colour even when not chosen; only the
        // background tells them apart then.
        chip.Color = isChosen || !brings ? Color.Accent : Color.Named("good");
        beam.Color = chip.Color.WithAlpha(0.6f);
    }

    float begin;
    bool brings;
}
