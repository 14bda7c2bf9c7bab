/*
 * Runs the desk on which a character is looked at. OnStart hooks up the buttons and starts Open,
 * which waits for the managers, loads the clips and calls ShowPerson. That makes a figure for each
 * side, starts the chosen clip through Play and fills both lists. A click on a card changes the
 * PeopleChoice and goes through ShowPerson again. When the maker has news, OnUpdate loads the
 * whole scene anew; the choice is kept outside this component for that reason.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Animations;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Figures;
using BrindleCove.Game.Map.Characters.Views;
using BrindleCove.Tools.Designer.Making;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Designer.People;

/// <summary>Shows somebody from all sides while he does what was chosen, and again as soon as his drawings or clips have changed.</summary>
public sealed class PeopleDesk : Component
{
    private const int ClipsInRow = 8;
    private const float RestSeconds = 0.5f;

    [Inject] private readonly AnimationTestManager _animationTestManager = null!;
    [Inject] private readonly CharacterFigureManager _characterFigureManager = null!;
    [Inject] private readonly IslandMaker _maker = null!;
    [Inject] private readonly PeopleChoice _choice = null!;

    private readonly ListRows _rows = new();
    /// <summary>
    /// A character is either jointed or flat, so one of these two lists is empty. The loops run
    /// over both and need not ask which.
    /// </summary>
    private readonly List<AnimatorTerminator> _figures = [];
    private readonly List<StatePlayer> _flatFigures = [];
    private IReadOnlyList<Clip> _clips = [];
    private Routine? _play;
    /// <summary>
    /// Also holds back the countdown in Repeat, not just the figures.
    /// </summary>
    private bool _isStopped;

    public List<(RectTransform Place, float Heading)> Sides { get; } = []; // all of these are set by the scene
    public ScrollView People { get; set; } = null!;
    public ScrollView Clips { get; set; } = null!;
    public VelButton StopButton { get; set; } = null!;
    public VelButton CloseButton { get; set; } = null!;

    protected override void OnStart()
    {
        StopButton.Clicked.Add(() => SetStopped(!_isStopped));
        CloseButton.Clicked.Add(App.Quit);
        StartRoutine(Open());
    }

    protected override void OnUpdate()
    {
        if (Input.KeyDown(Key.Escape)) App.Quit();
        if (!_maker.HasNews) return;
        // Has to come before the load: it makes the game read the new files, and it empties the
        // list of changes, so HasNews doesn't ask for another load.
        _maker.TakeNews();
        Scenes.Load(AnimationTestScene.Name);
    }

    private IEnumerator Open()
    {
        while (!_animationTestManager.IsReady() || !_characterFigureManager.IsReady()) yield return null;
        // An empty name still differs from the null a new maker starts with, so the content tools
        // are started. A maker that already watches it does nothing.
        _maker.Watch(""); // no island
        // ShowPerson reads the clips for the list and for playing, so they have to be there first.
        yield return Assets.LoadAll<Clip>(CharacterFigureManager.Bundle, clips => _clips = clips);
        ShowPerson();
    }

    private void ShowPerson()
    {
        var model = new CharacterModel(_choice.Person, default, CharacterFacing.Down.ToRotation());
        // Calls back at once for a known template, otherwise later, and never for an unknown
        // person. Until then the former figures stay, while the lists already show the new choice.
        _animationTestManager.SpawnCharacter(model, template =>
        {
            // If Maren is clicked and then somebody else before hers has loaded, her late template
            // is dropped here.
            if (model.TemplateName != _choice.Person) return; // somebody else was chosen in the meantime
            // This body is never shown. It lends its renderer to the figures of all sides, so it
            // is destroyed only after the loop.
            var body = template.Create();
            var view = body.Object.Get<CharacterView>()!;
            view.Init(model);
            Clear();
            foreach (var (place, heading) in Sides)
            {
                // A view that isn't jointed must be a SpriteCharacterView, or the cast throws.
                if (view is MeshCharacterView jointed) ShowFigure(jointed.Renderer, place, heading);
                else _flatFigures.Add(FlatFigure.Show((SpriteCharacterView)view, place, heading));
            }

            body.Object.Destroy();
            Play();
        });
        ShowLists();
    }

    private void Clear()
    {
        foreach (var figure in _figures) figure.Object.Destroy();
        foreach (var figure in _flatFigures) figure.Object.Destroy();
        _figures.Clear();
        _flatFigures.Clear();
    }

    private void ShowFigure(Rig rig, RectTransform place, float heading)
    {
        var figure = BrcSkeletonUIHelper.GenerateUIInstance(rig, place);
        figure.Heading = heading;
        var terminator = figure.Object.Add<AnimatorTerminator>();
        terminator.Animator = figure;
        _figures.Add(terminator);
    }

    private void Play()
    {
        // Without this the former Repeat would go on and restart its own clip on the new figures.
        _play?.Stop();
        SetStopped(false);
        // When no clip has the chosen name, nothing is started and the figures stand as they were
        // made.
        if (_clips.FirstOrDefault(clip => clip.Name == _choice.Clip) is { } clip) _play = StartRoutine(Repeat(clip));
    }

    /// <summary>What ends begins again after a moment.</summary>
    private IEnumerator Repeat(Clip clip)
    {
        while (true)
        {
            foreach (var figure in _figures) figure.Animator.Track0.Play(clip.Name, clip.Loops);
            foreach (var figure in _flatFigures) FlatFigure.Play(figure, clip);
            // A looping clip goes on by itself, so starting it once is enough.
            if (clip.Loops) yield break;
            // A clip of 1.2 seconds begins again after 1.7. While stopped nothing is taken off, so
            // after "Go on" the rest of the time is still left.
            for (var left = clip.Length + RestSeconds; left > 0; left -= _isStopped ? 0 : Time.Delta) yield return null;
        }
    }

    /// <summary>All stay as they are, until they are released or do something else.</summary>
    private void SetStopped(bool isStopped)
    {
        _isStopped = isStopped;
        StopButton.Face().Label.Text = isStopped ? "Go on" : "Stop";
        foreach (var figure in _figures)
        {
            if (isStopped) figure.Terminate();
            else figure.Release();
        }

        foreach (var figure in _flatFigures) figure.Speed = isStopped ? 0 : 1;
    }

    private void ShowLists()
    {
        // Built anew on each choice, because a card is told whether it is the chosen one when it
        // is made.
        _rows.Clear();
        foreach (var person in CharacterManager.CharacterList.Concat(CharacterManager.AnimalList))
            _rows.Add(People, b => AddPerson(b, b.New<Row>("Person").Sized(184, 158), person));
        // Twenty clips give rows of 8, 8 and 4. Eight cards of 152 with seven gaps of 10 take 1286
        // of the 1290 in a row.
        foreach (var clips in _clips.Chunk(ClipsInRow))
        {
            _rows.Add(Clips, b =>
            {
                var row = b.New<Row>("Clips").Sized(1290, 76);
                (row.Spacing, row.ChildAlignment) = (10, Align.MiddleLeft);
                foreach (var clip in clips) AddClip(b, row, clip.Name);
                return row;
            });
        }
    }

    private Row AddPerson(Builder b, Row row, string person)
    {
        var card = AddCard(b, row, person, 184, 158, person == _choice.Person, () => _choice.Person = person);
        // Without a portrait the card shows just the name.
        if (Faces.Find(person) is { } face) b.Picture(card, face, 106).CenteredAt(Align.UpperCenter, 0, -62);
        b.Label(card, TextStyle.Small.Sized(24).OneLine, person, 176, 34).At(Align.LowerCenter, 0, 9);
        return row;
    }

    private void AddClip(Builder b, Row row, string clip)
    {
        var card = AddCard(b, row, clip, 152, 76, clip == _choice.Clip, () => _choice.Clip = clip);
        var label = b.Label(card, TextStyle.Number.Sized(25).OneLine, clip, 136, 50).At(Align.MiddleCenter);
        label.FitFontSize = (13, 25);
    }

    private Image AddCard(Builder b, Row row, string name, float width, float height, bool isChosen, Action choose)
    {
        var card = b.ChoiceCard(row, isChosen, width, height).Named("Choose" + name);
        card.Object.Add<Button>().Clicked.Add(() =>
        {
            // The choice has to be set first, since ShowPerson reads it. A card for a clip comes
            // this way too, so the figures are also made anew when only the clip changes.
            choose();
            ShowPerson();
        });
        return card;
    }
}
