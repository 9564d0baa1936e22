using static Vimra.Game.PLAY_DATA;
using CUTSCNEN_MODE = Vimra.Game.CutSceneManager.CUTSCNEN_MODE;

namespace Vimra.Game;

/// <summary>The rules of the first flight, before there is an account. It is the same for everybody.</summary>
public sealed class FirstFlightRules : BattleRules
{
    protected override PLAYMODE Mode => PLAYMODE.FIRST_TUTORIAL;
    public override bool IsLesson => true;
    public override bool HasFullDisplay => false;
    public override bool CanBeSkipped => true;
    public override bool HurtsPlayer => false;
    public override bool EndsInFilm => true;

    /// <summary>A second try begins with the first wave.</summary>
    public override bool HasOpening => !FirstFlight.HasBegun;

    public override void Open(IntroManager intro) => intro.FirstTutorialGameStart();

    public override void SaveProgress(CUTSCNEN_MODE film)
    {
        if (film == CUTSCNEN_MODE.END)
            FirstFlight.IsDone = true;
        else
            FirstFlight.Begin();
    }

    public override void ChooseStage()
    {
        AttributionManger.Instance.SendData(AttributionManger.Tutorial_play_start);
        Data.Flight = Data.Flight with
        {
            Side = SideType.LightSide,
            Stage = new()
            {
                Id = 1,
                MapId = Chosen(MapKey, otherwise: StageManager.UsualMap),
                EndingSceneID = 1,
                WaveTable = Waves,
            },
        };
        Data.SetData(Waves);
    }

    public override void BuildSquad(StageManager stage)
    {
        Data.PLAY_SHIP = [Chosen(ShipKey, otherwise: 0), Flight.NoShip, Flight.NoShip];
        if (Data.dataShip.dic.TryGetValue(Data.PLAY_SHIP[0], out var row))
            stage.BuildPlain(0, row, row.id);
    }

    const string Waves = "Wave_Tutorial.csv";

    // The keys of the map and of the ship in the table of the first flight.
    const int MapKey = 1;
    const int ShipKey = 2;

    static int Chosen(int key, int otherwise) => Data.dataTutorialbase.m_Dic.GetValueOrDefault(key, otherwise);
}
