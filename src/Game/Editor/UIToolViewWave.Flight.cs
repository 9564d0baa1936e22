using System.Numerics;
using Vimra.Engine;
using ACT = Vimra.Game.Enemy.ACT;

namespace Vimra.Game;

// The flight past a boss that a wave can have.
public sealed partial class UIToolViewWave
{
    /// <summary>The path past a boss that the wave before flies; -1 for none.</summary>
    public int PathBefore { get; private set; } = -1;

    /// <summary>
    /// Puts squad and boss where they are at the typed point of the flight. They fly on from there, unless all stands.
    /// </summary>
    public void StartFlight()
    {
        if (!Boss.HasPath)
            return;
        Boss.stage.START_POS = view.pointList.WavePoint.First;
        Boss.stage.SetType(Tool.uiBoss.IsEpic ? BossStage.STAGE_TYPE.EPIC : BossStage.STAGE_TYPE.BOSS);
        PlayManager.ins.mgrEpic.index_loop = -1;
        Boss.Show();
        Boss.SetBoss();
        // The flight takes the openings along, whose cameras would show their own picture.
        foreach (var show in (Component?[])[PlayManager.ins.mgrIntro.introAni, PlayManager.ins.mgrIntro.specialAni])
            show.OrNull()?.SetActive(false);
    }

    /// <summary>Begins the flight past a boss anew.</summary>
    public void RestartFlight()
    {
        if (!IsFlight)
            return;
        ResetGround();
        Boss.emgBoss = null;
        // Places are measured from the field, which lies elsewhere now.
        view.preview.Restart();
        StartFlight();
    }

    /// <summary>Whether the wave is a flight past a boss.</summary>
    public bool IsFlight => IsShown && Boss.HasPath;

    /// <summary>Moves the field back to where it lay before the flight.</summary>
    public void ResetGround()
    {
        var road = Boss.stage;
        road.tranRotGround.ResetPose();
        road.tranGround.LocalRotation = Quaternion.Identity;
        road.tranStage.ResetPose();
        view.Redraw();
    }

    /// <summary>Copies the points of the map's own path into the edited one.</summary>
    public void TakeMapPoints()
    {
        // In the field, the edited path has replaced the map's own, so the map is loaded once more.
        var place = PlayManager.ins.mgrLand.GetSpace(PlayManager.ins.mgrStage.m_MapData?.Map ?? "")!.Node;
        place.SetActive(false);
        var paths = view.point.Paths;
        int path = view.point[ACT.INTRO],
            count = 0;
        foreach (var from in place.GetAllBelow<FieldMapMove>())
        {
            var point = EditedPaths.Points(path).ElementAtOrDefault(count) ?? paths.Insert(path, count, default);
            point.vec = view.point.Round(place.ToLocal(from.Node.Position));
            Copy(from, point);
            count++;
        }
        World.Destroy(place);
        if (count == 0)
        {
            Tool.Warn("SM_Tool_NoMapPoints");
            return;
        }
        paths.Touch();
        view.point.Choose(ACT.INTRO, 0);
    }

    static void Copy(FieldMapMove from, POINT to)
    {
        to.speed = from.SPEED_RATE == 0 ? 1 : from.SPEED_RATE * 0.01f;
        to.ani = from.CALL_ANI;
        (int Key, float Value)[] values =
        [
            (MOVE_POINT_DATA.ROT_SPEED, from.ROT_SPEED),
            (MOVE_POINT_DATA.VEC_CAM_ROT_X, from.VEC_CAM_ROT.X),
            (MOVE_POINT_DATA.VEC_CAM_ROT_Y, from.VEC_CAM_ROT.Y),
            (MOVE_POINT_DATA.VEC_CAM_ROT_Z, from.VEC_CAM_ROT.Z),
            (MOVE_POINT_DATA.VEC_SHIP_ROT_X, from.VEC_SHIP_ROT.X),
            (MOVE_POINT_DATA.VEC_SHIP_ROT_Y, from.VEC_SHIP_ROT.Y),
            (MOVE_POINT_DATA.VEC_SHIP_ROT_Z, from.VEC_SHIP_ROT.Z),
            (MOVE_POINT_DATA.CAM_MOVE_Z, from.CAM_MOVE_Z),
            (MOVE_POINT_DATA.MOVE_MAX, from.MOVE_MAX),
            (MOVE_POINT_DATA.MOVE_MAX_CAM, from.MOVE_CAM_MAX),
            (MOVE_POINT_DATA.CALL, Math.Max(0, from.CALL_WAVE_INDEX)),
            (MOVE_POINT_DATA.IS_CONTROL_LOCK, from.IS_CONTROL_LOCK ? 1 : 0),
            (MOVE_POINT_DATA.IS_END_GAME, from.IS_END_GAME ? 1 : 0),
            (MOVE_POINT_DATA.IS_END_MOVE, from.IS_END_MOVE ? 1 : 0),
        ];
        foreach (var (key, value) in values)
            PLAY_DATA.ins.dataMovePoint.SetValue(to, key, value);
    }

    // The version of the paths with which the flight was set up.
    int flown;

    static BossManager Boss => PlayManager.ins.mgrBoss;

    /// <summary>The path past a boss that a wave flies; -1 for none.</summary>
    int FlightOf(WaveFile.Wave it) =>
        it.Entries.Find(row => File.ActOf(row) == ACT_TYPE.WavePoint) is { } row ? File.ValueOf(row) : -1;

    /// <summary>Sets up the wave's flight past a boss, and its mission.</summary>
    void SetUpFlight()
    {
        EndFlight();
        foreach (var row in shownWave.Entries)
            switch (File.ActOf(row))
            {
                case ACT_TYPE.WavePoint when EditedPaths.IsPathNumber(File.ValueOf(row)):
                    Boss.SetPoint(File.ValueOf(row));
                    break;
                case ACT_TYPE.WaveMission when PLAY_DATA.ins.dataWaveMission.dic.ContainsKey(File.ValueOf(row)):
                    Boss.SetMissionID(File.ValueOf(row));
                    break;
            }
    }

    void EndFlight()
    {
        if (!Boss.HasPath && Boss.id_mission < 0)
            return;
        ResetGround();
        Boss.Init();
    }

    /// <summary>Lets the flight take over changes of its path at once.</summary>
    void FollowPath()
    {
        if (!Boss.HasPath || flown == view.point.Paths.Version)
            return;
        flown = view.point.Paths.Version;
        Boss.SetPoint(Boss.id_point);
    }
}
