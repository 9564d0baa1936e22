using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Packer;

/// <summary>How large the player sees enemies and their shots: pixels of a picture that is 720 wide.</summary>
public sealed class Sights
{
    /// <summary>The smallest width of each enemy in its fight.</summary>
    public Dictionary<string, float> Enemies { get; set; } = [];

    /// <summary>The average width of each kind of shot, half way to the ships.</summary>
    public Dictionary<string, float> Shots { get; set; } = [];

    /// <summary>The average number of enemies in a picture.</summary>
    public float Crowd { get; set; }

    /// <summary>The average width of enemies.</summary>
    public float Width { get; set; }

    /// <summary>The average width of bosses.</summary>
    public float GreatWidth { get; set; }

    /// <summary>The average number of shots in a picture that fly at the squad.</summary>
    public float Fire { get; set; }

    /// <summary>Notes the present picture.</summary>
    internal void Note(PlayManager battle)
    {
        var eye = battle.mgrCam.camStage;
        float lead = battle.player!.tran.Position.Z;
        int crowd = NoteCrowd(battle, eye),
            fire = NoteFire(battle, eye, lead);
        pictures++;
        Crowd = Mean(Crowd, crowd, pictures);
        Fire = Mean(Fire, fire, pictures);
        NoteSmallestEnemies(battle, eye);
        NotePassingShots(battle, eye, lead);
    }

    /// <summary>The seconds for which the player has seen a shot.</summary>
    public float SecondsOf(Bullet shot) =>
        sinceWhen.TryGetValue(shot, out int since) ? (float)(pictures - since) / PicturesASecond : 0;

    /// <summary>All bullets that hang on nothing, also those that wait for their next flight.</summary>
    internal static IEnumerable<Bullet> Loose(PlayManager battle)
    {
        foreach (var it in battle.mgrBullet.tranObjects.Children)
            if (it.Get<Bullet>() is { } shot)
                yield return shot;
    }

    /// <summary>The number of pictures that are noted in a second.</summary>
    public const int PicturesASecond = 15;

    // The shots of each kind that have been measured.
    readonly Dictionary<string, int> passed = [];

    // Shots in the picture, and the picture in which each was first seen.
    readonly Dictionary<Bullet, int> sinceWhen = [];

    // The pictures that have been noted so far.
    int pictures;

    // The widths that have been noted so far. An enemy has one in each picture.
    int enemies,
        bosses;

    /// <summary>Notes the width of all enemies and bosses, and returns the number of enemies.</summary>
    int NoteCrowd(PlayManager battle, Camera eye)
    {
        int crowd = 0;
        foreach (var it in battle.mgrEnemy.list)
        {
            if (
                it.OrNull()
                    is not {
                        IsOnField: true,
                        data_enemy: { Type_enemy: 0 } row,
                        data.hp: > 0,
                        actType: Enemy.ACT.BATTLE or Enemy.ACT.INTRO
                    }
                || it.enemy_mother != null
                || it.shipModel.OrNull()?.Look.OrNull() is not { } look
                || !PLAY_DATA.CheckInDisplay(it.GetTargetPos(), eye)
            )
                continue;
            float width = WidthOf(look) * PixelsAt(it.GetTargetPos(), eye);
            if (row.IsGreat)
                GreatWidth = Mean(GreatWidth, width, ++bosses);
            else
            {
                crowd++;
                Width = Mean(Width, width, ++enemies);
            }
        }
        return crowd;
    }

    /// <summary>Notes which shots are in the picture, and returns the number of those that fly at the squad.</summary>
    int NoteFire(PlayManager battle, Camera eye, float lead)
    {
        int fire = 0;
        foreach (var it in Loose(battle))
        {
            if (it.is_player || !it.Node.IsActive || !PLAY_DATA.CheckInDisplay(it.tran.Position, eye))
            {
                sinceWhen.Remove(it);
                continue;
            }
            sinceWhen.TryAdd(it, pictures);
            if (it.tran.Position.Z > lead)
                fire++;
        }
        return fire;
    }

    void NoteSmallestEnemies(PlayManager battle, Camera eye)
    {
        foreach (var it in battle.mgrEnemy.list)
            if (
                it != null
                && IsFighting(it)
                && (it.enemy_mother.OrNull() is not { } carrier || IsFighting(carrier))
                && PLAY_DATA.CheckInDisplay(it.GetTargetPos(), eye)
            )
            {
                string name = it.data_enemy!.name;
                float width = WidthOf(it.shipModel!.Look) * PixelsAt(it.GetTargetPos(), eye);
                Enemies[name] = Math.Min(Enemies.GetValueOrDefault(name, float.MaxValue), width);
            }
    }

    void NotePassingShots(PlayManager battle, Camera eye, float lead)
    {
        foreach (var it in Loose(battle))
            if (
                !it.is_player
                && it.Node.IsActive
                && IsHalfWay(it, lead)
                && it.Node.GetBelow<Shot>() is { } shot
                // In a great battle some fly past behind the camera.
                && PixelsAt(it.Node.Position, eye) is < float.MaxValue and var pixels
            )
            {
                int count = passed[it.strKey] = passed.GetValueOrDefault(it.strKey) + 1;
                Shots[it.strKey] = Mean(Shots.GetValueOrDefault(it.strKey), 2 * shot.Radius * pixels, count);
            }
    }

    /// <summary>The mean of some values, from that of all but the last and the last one.</summary>
    static float Mean(float before, float last, int count) => before + (last - before) / count;

    static bool IsFighting(Enemy it) => it is { actType: Enemy.ACT.BATTLE, IsOnField: true, is_target_doing: true };

    static bool IsHalfWay(Bullet it, float lead) =>
        Math.Abs((it.vecStart.Z - it.Node.Position.Z) / (it.vecStart.Z - lead) - 0.5f) < 0.05f;

    /// <summary>The largest of its sides; seen from behind and above, half of its length shows.</summary>
    static float WidthOf(ModelLook it)
    {
        var size = it.Model.Max - it.Model.Min;
        ref readonly var place = ref it.Node.Matrix;
        return Math.Max(Math.Max(size.X, size.Y), size.Z / 2) * new Vector3(place.M11, place.M12, place.M13).Length();
    }

    /// <summary>The pixels that one unit takes at a place.</summary>
    static float PixelsAt(Vector3 place, Camera eye) =>
        eye.ToCanvas(place, out var one) && eye.ToCanvas(place + eye.Node.Right, out var other)
            ? Vector2.Distance(one, other)
            : float.MaxValue;
}
